// What the guild screen shows a player without a guild: the server's guilds a page at a time, and the founding of one.
#pragma once

#include "ui/owned_screen.h"

namespace Protocol {
struct GuildBriefItem;
struct GuildListRes;
}  // namespace Protocol

class DropDown;
class GameCommonUnit;
class Image;
class Text;
class TextField;

class GuildInfoItem : public Component {
 public:
  void Init(Ref<Protocol::GuildBriefItem> itemInfo, bool isSelected);
  void OnClick();
  void OnDetailInfoClick();

  Live<Text> nameText, scoreText, numText;
  Live<Object> lightObj;
  Ref<Protocol::GuildBriefItem> curItemInfo;
};

class GuildNoJoinCanvas : public Component {
 public:
  void UpdateGuildList(const Protocol::GuildListRes& listRes);
  void ShowFoundGuild(Ref<Protocol::GuildBriefItem> briefItem);     // the page is remembered for the next refresh
  void ShowBriefGuildInfo(Ref<Protocol::GuildBriefItem> itemInfo);  // selects it; null for none
  void Redraw();

  void OnCloseClick();
  void OnRefreshClick();
  void OnSearchClick();
  void OnSortClick();
  void OnMsgClick();
  void OnLastPageClick();
  void OnNextPageClick();
  void OnApplyClick();
  void OnCreatClick();      // opens the form
  void OnCreateBtnClick();  // sends it
  void Start() override;

  Live<GameCommonUnit> gameCommonUnit;
  Live<Object> guildInfoItem, emptyTip, briefPanel;
  Live<Text> preNameText, decText, pageNumText, msgNumText;
  Live<Object> lastPageBtn, nextPageBtn, msgTipObj;
  Live<TextField> searchInputField;
  Live<DropDown> sortDropdown;
  Live<Object> createGuildPanel;
  Live<Text> costText;
  Live<Image> costImage;
  Live<TextField> guildNameInputField, guildDecInputField;

  uint32_t curPageNum = 1, maxPageNum = 1;
  Ref<Protocol::GuildBriefItem> curGuildInfo;

 private:
  void AskForPage(uint32_t page);
  void ShowSortOptions();

  List<Ref<Protocol::GuildBriefItem>> m_guilds;
};

class GuildNoJoinPanel : public SingletonSmart<GuildNoJoinPanel> {
 public:
  void Show(bool show);
  void Awake() override;

  OwnedScreen<GuildNoJoinCanvas> rootCanvas{"GuildNoJoin"};
};
