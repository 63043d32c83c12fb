// The summoner's screen, which shows one pet with its host and leads to the pet's levels and talents; and the object
// that carries the three pet managers.
#pragma once

#include "ui/owned_screen.h"

class CanvasRole;
class CanvasSelectRole;

class RoleMgr : public SingletonSmart<RoleMgr> {
 public:
  void LoadRoleCanvas(bool show);  // opens on the default pet
  void DestroyRoleCanvas();
  void BindList();
  void BindItem(uint32_t Id);
  void OperateDefaultPetRes();
  void Awake() override;

  OwnedScreen<CanvasRole> rootCanvas{"Role", [this] { BindItem(petId); }};
  uint32_t petId = 0;  // the pet shown
};

class SummonerPanel : public SingletonSmart<SummonerPanel> {
 public:
  void LoadSelectRoleCanvas(bool show);  // team selection's choice of the default pet
  void DestroySelectRoleCanvas();
  void LoadRoleCanvas1(bool show);  // an open role screen comes to the front as it is
  void Awake() override;

  OwnedScreen<CanvasSelectRole> mSelectRoleCanvas{"SelectRole", [this] { Redraw(); }};

 private:
  void Redraw();
};
