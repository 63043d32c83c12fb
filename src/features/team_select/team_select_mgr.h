// The way into a battle. A mode writes the kind of battle into UILobbySingleton and calls Show; the player chooses
// team, deck and pet and presses enter, which sends the join request.
#pragma once

#include "ui/owned_screen.h"

namespace Protocol {
enum MatchType : int32_t;
struct DBScrollSetInfo;
struct DBTeamInfo;
}  // namespace Protocol

class TeamSelectCanvas;

class UI_TeamSelectMgr : public SingletonSmart<UI_TeamSelectMgr> {
 public:
  enum class eEditorType { Normal, GuildBattle, MultipleTeam };

  // Levels pass (true, true, true, false), matches (false, true, true, false). The lists are those of a ranked match.
  void Show(bool isPVE, bool showPgBtn, bool showSlBtn, bool showPvPWaiting, eEditorType type = eEditorType::Normal,
            List<uint32_t> freeScrolls = {}, List<uint32_t> banHeros = {}, List<uint32_t> banScrolls = {});
  void ShowWithoutEntry();  // for a room, only to choose team and deck
  // These two do nothing while the screen is closed.
  void Init();      // sets it up anew from the lobby's state
  void ShowTeam();  // only the slots and the deck part, for the team that is chosen
  void DestoryCanvas();
  bool IsRootCanvasNull() const;

  // The arena and the balance mode call it without opening the screen.
  void OnClick_EnterBattle();
  void OnToggleClick(int32_t index);
  void UpdateFairyInfo(uint32_t fairyID);
  bool CheckBanHero(uint32_t HeroID) const;
  bool CheckBanScroll(uint32_t ScorllID) const;
  bool HasBannedScroll(const Protocol::DBScrollSetInfo& deck) const;

  // The wait is over without a battle: closes the wait panels and frees the screen.
  void EndWait();
  void PvPMatchCancelRes(Protocol::MatchType type);
  void PvPFriendCancelMatchHandle(bool bCancelBySelf, std::string strParam);
  void Awake() override;

  void SetEditorState();
  void SetNormalEditorState();
  void SetGuildEditorState();
  void SetMultipleTeamEditorState();
  void SetSummonerBtnState(bool bCanUse);
  void InitToggleState();

  uint32_t m_uiTeamIndex = 0;
  OwnedScreen<TeamSelectCanvas> rootCanvas{"TeamSelect", [this] { Redraw(); }};
  int32_t rankMatchCount = 0;
  bool m_bPVEState = false, m_bShowPgBtn = false, m_bShowSlBtn = false, m_bShowPvPWaiting = false;
  bool m_bIsUseFreeScroll = false;  // until the player chooses a deck of his own
  eEditorType m_eEditorType = eEditorType::Normal;
  int32_t editTeamIndex = 0, editScrollIndex = 0;          // team position and deck id that a room knows
  List<uint32_t> m_BanHeros, m_BanScrolls, m_FreeScrolls;  // of the last opening

 private:
  void Redraw();
  void ShowHeroes();
  Ref<Protocol::DBTeamInfo> ChosenTeam() const;
  bool PassesBans(const Protocol::DBTeamInfo& team, const Protocol::DBScrollSetInfo& deck) const;
  void EnterBattle();
  void JoinLevel(uint32_t deck);
  void JoinMatch(uint32_t deck);
  void TellRoom();
};
