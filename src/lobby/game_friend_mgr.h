// The lobby's chat bar: the latest lines of all channels, and the buttons that lead to friends and chat.
#pragma once

#include "engine/slider.h"
#include "foundation/singleton_smart.h"
#include "foundation/text_expend.h"
#include "net/protocol/chat.h"

// One line of a chat; the chat's store, its window and the bar share it.
struct WorldChatInfo : Record {
  uint64_t ulRoleId = 0;  // of the sender; 0 for a line made here
  std::string strName;
  uint32_t uiLv = 0, uiIconId = 0, uiIconFrameId = 0, uiRankScore = 0;
  Protocol::ChatType eChatType{};
  uint32_t uiChatTime = 0;  // server time
  std::string strChatContent;
};

class WorldChatTips : public Component {
 public:
  void Init(Ref<WorldChatInfo> cInfo);

  List<Live<Object>> ctList;  // the marks of private lines and notices, of the world, the guild and the system
  Live<TextExpend> msgText;
};

enum class GameFriendState { Lobby, Other };

class GameFriendMgr : public SingletonSmart<GameFriendMgr> {
 public:
  void UpdateWorldChat(Ref<WorldChatInfo> cInfo);  // which counts as seen then
  void UpdateWorldChat(const List<Ref<WorldChatInfo>>& infoList);
  void CheckFriendTip();
  void UpdateFriendState(GameFriendState fs);
  void OnFriendClick();
  void OnWorldClick();

  void Awake() override;
  void Start() override;

  GameFriendState mCurFriendState = GameFriendState::Lobby;
  Live<Object> mParent;  // of the lines
  Live<WorldChatTips> mItemPrefab;
  Live<Scrollbar> mBar;
  Live<Object> mRed;
  Live<Object> mEmpty;  // shown until there is a line

 private:
  WorldChatTips& TakeLine();
  Routine ScrollToNewest();
};
