// The world, guild, system and notice lines since the login. Private lines are FriendData's.
#pragma once

#include <map>

#include "foundation/singleton_smart.h"
#include "net/protocol/chat.h"

// One line of a chat; the store, the window and the lobby's bar share it.
struct WorldChatInfo : Record {
  WorldChatInfo() = default;
  explicit WorldChatInfo(const Protocol::ChatNotify& line);
  std::string ShownText() const;  // for a rich text

  uint64_t ulRoleId = 0;  // of the sender; 0 for a line made here
  std::string strName;
  uint32_t uiLv = 0, uiIconId = 0, uiIconFrameId = 0, uiRankScore = 0;
  Protocol::ChatType eChatType{};
  uint32_t uiChatTime = 0;  // server time
  std::string strChatContent;
  bool hasTags = false;  // the content was made here, from a notice's pattern
};

class WorldChatData : public SingletonSmart<WorldChatData> {
 public:
  using Lines = List<Ref<WorldChatInfo>>;
  static constexpr size_t kLinesKept = 100;  // in each list; the oldest go

  // The list and the count follow the operation, the window's tab the line's own type: notices arrive crosswise.
  void ReceiveWorldMsg(const Protocol::RoleChatInfo& rInfo, int64_t lTime, const std::string& strContent);
  void ReceiveGuildMsg(const Protocol::ChatNotify& cn);
  void ReceiveSystemMsg(const Protocol::ChatNotify& cn);
  void ReceiveNoticeMsg(const Protocol::ChatNotify& cn);
  void ReceiveGuildChatRecord(const List<Ref<Protocol::ChatNotify>>& cnList);
  void InitGreetNotify();
  void InitGuildGrettNotify(uint64_t roleId);  // once in a run, in the name of that member

  void Clear();
  void ClearWorldChatData();
  void ClearGuildChatData();                     // when the player leaves the guild
  Lines LinesOf(Protocol::ChatType type) const;  // from all lists, the oldest first

  // The lines that the lobby's bar hasn't shown yet: one more or one fewer, and how many.
  void SetNotifyFlag(Protocol::ChatType type, bool flag);
  int32_t CheckNewNotifyCount(Protocol::ChatType type) const;

  void GetWorldChatChannelReq();
  void GetGuildChatRecord();

  void Awake() override;

  Lines worldChatList, systemChatList, guildChatList, cautionChatList;
  bool hasInitGuildGreet = false;
  std::map<Protocol::ChatType, int32_t> chatRemark;
  int32_t worldChatChannelId = 0;  // until the server names one

 private:
  void Receive(Lines& list, Protocol::ChatType counted_as, Ref<WorldChatInfo> line);
  void Empty(Lines& list, Protocol::ChatType counted_as);
};
