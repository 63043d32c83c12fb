// What moves in the garden. Each operation starts at once; an endless one ends with its object.
#pragma once

#include "engine/component.h"

class MillAnimHelper {
 public:
  static void PlayHopeAnim(Object* object);       // squashes and stretches it once
  static void PlayHopeAnimRelex(Object* object);  // swells it now and then
  static void PlayScaleAnim(Object* object);      // shrinks it to its size
  static void PlayBtnScale(Object* object);
  static void PlayBtnScale2(Object* object);      // sideways only
  static void PlayAwaidShowAnim(Object* object);  // shows it, lets it rise and fade, and puts it back, hidden
  static void LevelShowAnim(Object* object);      // a level that has risen

  // The baker.
  static void Meiyu_Flour_Enlarge(Object* object);
  static void Meiyu_flour(Object* object);
  static void Meiyu_Rest(Object* object);
  static void Meiyu_Sweats(Object* object);
};

// Components that start one of them on their object.

class MeiyuAnim_Flour : public Component {
 public:
  void Start() override;
};
class MeiyuAnim_Hand : public Component {
 public:
  void Start() override;
};
class MeiyuAnim_Rest : public Component {
 public:
  void Start() override;
};
class MeiyuAnim_Sweat : public Component {
 public:
  void Start() override;
};
class FinishBtnAnimer : public Component {
 public:
  void Awake() override;
};
class FinishWorkAnimer : public Component {
 public:
  void Awake() override;
};
class FinishHighLightAnimer : public Component {
 public:
  void OnEnable() override;
};
class HeroAnimControl : public Component {
 public:
  void Awake() override;
  void OnEnable() override;
};
