// The rows of the leaderboard, and the card of a player in it.
#pragma once

#include "engine/graphic.h"

namespace Protocol {
struct GuildBriefItem;
struct RankPlayerInfo;
}  // namespace Protocol

class HeadIcon;
class PlayerLine;
class RankInfo;
class RankPlace;
class UI_ItemLobbyShowNew;

// A player's row. UpdateData has to run before a click handler, since these read rankPlayerInfo
// without checking it.
class LeadBoardData : public Component {
 public:
  // isShowInfo shows the info button; isLast hides the line of the row.
  void UpdateData(int32_t index, bool isShowInfo, bool isLast, Ref<Protocol::RankPlayerInfo> info);
  void ShowPlayerInfo();
  void OnAddFriendClick();
  void OnLookInfoClick();

  Live<PlayerLine> player;
  Live<RankPlace> place;
  Live<RankInfo> rankInfo;
  Live<Text> tierText;
  List<Live<Object>> BgFirstThreeObjs;
  Live<Object> lineObj, btnAddObj, btnInfoObj;
  Ref<Protocol::RankPlayerInfo> rankPlayerInfo;
  // Counts from 0; the place shown is one higher.
  int32_t curIndex = 0;
};

// A guild's row, with the gifts its chief and its members get for the place.
class LeadGuildInfoItem : public Component {
 public:
  void Init(Ref<Protocol::GuildBriefItem> itemInfo, int32_t index);
  void ClickDetail();
  void ClickGiftDetail(bool isChief);

  Live<Text> nameText, scoreText, numText;
  Live<RankPlace> place;
  List<Live<Object>> BgFirstThreeObjs;
  Live<UI_ItemLobbyShowNew> chiefGiftItemShow, memberGiftItemShow;
  // Hidden when the place has no gifts.
  Live<Object> giftItemContainer;
  // Handed to the guild panel by ClickDetail.
  Ref<Protocol::GuildBriefItem> curItemInfo;
  int32_t curIndex = 0;
};

// The card opened by ShowPlayerInfo, one for the whole screen.
class PlayerInfoPanel : public Component {
 public:
  void Show(int32_t index, const Protocol::RankPlayerInfo& info);

  Live<HeadIcon> headIcon;
  Live<Text> textPlayerName, textPlayerId, textPlayerLv;
  Live<RankInfo> rankInfo;
};
