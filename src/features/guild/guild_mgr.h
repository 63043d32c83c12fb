// The guild screen: a frame with tabs, in which one panel at a time is shown. It also keeps the guild's red dots.
#pragma once

#include "ui/owned_screen.h"

class GameCommonUnit;
class Toggle;

// The screen of a guild's panel; null while it is closed, and outside the lobby's scene.
template <class Panel>
auto OpenScreenOf() {
  return Panel::Instance() ? Panel::Instance()->rootCanvas.get() : nullptr;
}

class GuildCanvas : public Component {
 public:
  void OnBackClick();
  void OnToggleClick(int index);  // a state's number
  void Start() override;

  Live<GameCommonUnit> gameCommonUnit;
  Live<Object> mainPanel;
  Live<Object> panelRoot;      // holds the panels' screens, so that they are hidden with this one
  List<Live<Toggle>> togList;  // by state, from Info
  Live<Object> infoRedTipObj, wishRedTipObj;
};

class GuildMgr : public SingletonSmart<GuildMgr> {
 public:
  enum class eState { None, NoJoin, Info, Wish, Battle, Shop };

  // With a guild, the tab appears when the server has sent the guild's record anew.
  void Show(eState state);
  void Init();  // chooses the tab after the membership has been told; does nothing while the screen is closed
  void SwitchMainState(eState nextState);
  void BackToLastState();
  void DestoryCanvas();
  void Redraw();  // the dots, the lobby's too, and the panels that are open

  static bool CheckHaveGuildEvent();
  static bool CheckCanSupplication();
  // Whether the player's wish is fulfilled, and its records haven't been looked at today.
  static bool CheckMySupplicationComplete();
  // Whether the player has given to that wish, made at `time`, today.
  static bool CheckDonateOther(uint64_t roleId, uint32_t pieceId, uint64_t time);
  static std::string WishRecordPrefsKey();  // holds the time of the last look
  static void ResetWishRecordFlag();

  void Awake() override;

  OwnedScreen<GuildCanvas> rootCanvas{"Guild", [this] { Redraw(); }};
  eState curState = eState::None;
  eState preState = eState::None;  // asked for, and waiting for the record
  eState lastState = eState::None;

 private:
  void ShowPanel(eState state, bool show);
};
