// The garden, where buildings make things while the player is elsewhere. This opens its screens; what it is doing lies
// in the player's state, which only the server's answers change (dispatch/answers/growth/garden_answers.cpp).
#pragma once

#include "features/garden/garden_canvas.h"
#include "ui/owned_screen.h"

namespace Protocol {
enum MillId : int32_t;
}

class Gains;
class GardenRoom;

class GardenMgr : public SingletonSmart<GardenMgr> {
 public:
  static constexpr auto kRoot = Protocol::MillId(-1);

  void SendGardenInfoReq();  // opens the garden, whose state is asked for when it is absent
  void Show(bool bShow);     // the garden's tiles, above all other screens
  void DestroyCanvas();
  void OnBackClick();
  void ShowRootCanvas(bool bShow);

  void ShowCanvas(Protocol::MillId gardenId);  // a building, if the player may enter it
  void OpenBuilding(Protocol::MillId gardenId);
  void OnFightClick(uint32_t levelId);
  static uint32_t CheckMillLevel(Protocol::MillId millid);  // the role's level that opens it
  static List<std::string> CheckOpenMill();                 // the tiles of the buildings that the table opens

  // After an answer.
  void OnStateCame();
  void OnStateRefused();  // the garden doesn't open with a later answer
  void Redraw();          // whichever screen is open
  void OnGardenStartRes(Protocol::MillId building);
  void OnUpgradeRes(Protocol::MillId building, uint32_t level);  // completed
  void HandleAwardRes(const Gains& gains);
  void HideSpeedMessage();
  void OnSpeedRefused();  // the tickets can be used again
  void Awake() override;

  OwnedScreen<GardenCanvas> gardenCanvas{"Garden", [this] { ShowHeld(); }};
  Protocol::MillId CurActiveMill = kRoot;  // whose screen is open

 private:
  GardenRoom* OpenRoom() const;
  void ShowHeld();

  bool m_isAwaited = false;  // it opens once its state has come
};
