// The guild screen's info tab: the guild's name, announcement and members, and what the player's role allows.
#pragma once

#include "ui/owned_screen.h"

class GuildHandlePopup;
class GuildPlayerInfoItem;
class GuildRecruitPanel;
class Image;
class Text;
class TextField;

class GuildDetailInfoCanvas : public Component {
 public:
  enum Column { kRole, kScore, kOnline };

  void Redraw();
  void SortByRole();
  void UpdateSinglePlayerItem(uint64_t id, uint32_t toAuth);  // tells of a changed role; with 0 the member is gone
  void OnMemberClick(const GuildPlayerInfoItem& row);
  void OnSortMemberClick(int sortIndex);  // the same column again reverses the order

  void OnMsgClick();
  void OnModAnnounceClick();
  void OnModNameClick();     // opens the form
  void OnModNameBtnClick();  // sends it
  void OnQuitClick();
  void OnDisbandClick();
  void OnRuleClick();
  void OnManageClick();
  void OnRecruitClick();
  void OnClosePopupClick();

  void UpdateMyMemberSet();

  Live<Text> nameText, scoreText, honorText, memberText, msgNumText;
  Live<TextField> decInputField;  // the announcement, for those who may change it
  Live<Object> decView;           // and for the others
  Live<Text> decText;
  Live<Object> modNameBtn, modDecBtn, msgBtn, msgTipObj;
  Live<Object> manageBtn, managePopup;
  List<Live<Object>> manageBtnList;  // by GuildManagePermissionType, then one that is always shown
  Live<Object> renamePanel;
  Live<TextField> nameInputField;
  Live<Text> costText;
  Live<Image> costImage;
  Live<GuildRecruitPanel> recruitPanel;
  Live<Object> playerInfoItem;
  List<Live<Object>> sortArrowList;  // by Column
  Live<GuildHandlePopup> handlePopup;
  int curSortIndex = kRole;

 private:
  void ShowMembers();
  void SortBy(int column);

  List<uint64_t> m_order;  // of the members' rows
  bool m_isReversed = false;
  uint64_t m_selected = 0;
  std::optional<std::string> m_announcement;  // as last put into its field
};

class GuildDetailInfoPanel : public SingletonSmart<GuildDetailInfoPanel> {
 public:
  void Show(bool show);  // hiding keeps the screen
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<GuildDetailInfoCanvas> rootCanvas{"GuildDetailInfo"};
};
