// What developers use in the test scenes (content/Developer/Stage.xml).
#pragma once

#include "engine/component.h"

// Each operation shows or hides a layer of the battle's display.
class BattleRenderDebug : public Component {
 public:
  void SwitchScene();
  void SwitchUI();
  void SwitchHero();
  void SwitchCommonProp();

  Live<Object> sceneRoot, uiRoot, heroRoot, commonPropRoot;
};

// Fills the battle's log.
class testBH : public Component {
 public:
  void LoadTurnList();  // ten turns
  void LoadTurn(uint32_t id);
  void LoadText(), LoadStep(uint32_t id);  // empty: places for scripts to put steps of their own in
};

class TestSceneExit : public Component {
 public:
  void Leave();  // to the lobby
};
