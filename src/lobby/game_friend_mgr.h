// The lobby's chat bar: the latest lines of all channels, and the buttons that lead to friends and chat.
#pragma once

#include "engine/slider.h"
#include "foundation/singleton_smart.h"
#include "foundation/text_expend.h"

struct WorldChatInfo;

class WorldChatTips : public Component {
 public:
  void Init(Ref<WorldChatInfo> cInfo);

  List<Live<Object>> ctList;  // the marks of private lines and notices, of the world, the guild and the system
  Live<TextExpend> msgText;
};

enum class GameFriendState { Lobby, Other };

class GameFriendMgr : public SingletonSmart<GameFriendMgr> {
 public:
  void UpdateWorldChat(Ref<WorldChatInfo> cInfo);  // shows the line, which counts as seen then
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
