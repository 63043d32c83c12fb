// The deck part of team selection: the player's decks with the team's own marked, the cards of one, or the cards that a
// level prescribes. Choosing a deck changes the team on the server; the mark moves with the answer.
#pragma once

#include "foundation/singleton_smart.h"

namespace Protocol {
struct DBScrollInfo;
struct DBTeamInfo;
}  // namespace Protocol

class Text;
class UI_ScrollSetButton;

class TeamSelectScrollMgr : public SingletonSmart<TeamSelectScrollMgr> {
 public:
  void UpdateScrollsByID(Ref<Protocol::DBTeamInfo> teamInfo, int32_t teamIndex);  // without a team it shows nothing
  void UpdateScrollInternal(List<uint32_t> cardIdList);                           // the prescribed cards
  void Redraw(Ref<Protocol::DBTeamInfo> teamInfo);                                // keeps what the player looks at
  void OnTitleClick();                                                            // back to the list of decks
  void OnScrollSetSelect(int32_t index);
  void UseFreeScroll();
  void OnScrollSetShowDetail(int32_t index);
  void OnFreeScrollShowDetail();
  // The deck is named after a suggested one, whose four heroes are the lobby's current team.
  static bool IsRecommend(std::string_view name);
  void Awake() override;

  void CheckFreeScroll();
  void UpdateScrollSetButtons();
  void UpdateScrollsInternal(std::string_view name, List<Ref<Protocol::DBScrollInfo>> cards, int32_t art_position);

  List<Live<UI_ScrollSetButton>> _scrollSetButtonList;
  Live<UI_ScrollSetButton> m_FreeScrollSetButton;
  List<Live<Object>> _scrollLightEffectList;
  Live<Object> m_goUseFreeScrollLight;
  Live<Text> scrollSetCountText, scrollSetText;
  Live<Object> scrollCardsPanel, scrollSetsPanel, scrollCardPanelCardContent;
  Live<Object> OpenScrollButton, OpenScrollButton2;
  Live<Object> scrollBtnBase, staticScrollBtnBase;  // the originals of the rows
  Ref<Protocol::DBTeamInfo> currentTeamInfo;        // null while a choice is under way
  int32_t currrentIndex = 0;
};
