// The client's copy of the player's friends, their requests, the players whom the server recommends, and the private
// chats. Each change redraws the friends screen and the lobby's dot.
#pragma once

#include <map>

#include "features/shared/player_line.h"
#include "foundation/singleton_smart.h"
#include "net/protocol/chat.h"
#include "net/protocol/social.h"

// One line of a private chat.
struct ChatMsg : Record {
  static constexpr int32_t kText = 0, kVoice = 1;

  uint32_t msgId = 0;  // the server time at which it was filed here; not unique
  int32_t msgType = kText;
  uint64_t roleId = 0;  // the partner, whoever wrote it
  bool isMyChat = false;
  bool needRead = false;
  std::string msg;         // of a voice line the file's id; of the player's own "recording id|seconds"
  uint32_t voiceTime = 0;  // seconds
  uint32_t sendTime = 0;
};

class FriendData : public SingletonSmart<FriendData> {
 public:
  using Friend = Ref<Protocol::FriendInfo>;
  static constexpr size_t MaxRecommendCount = 5;
  static constexpr size_t kLinesKept = 200;  // with each partner; the oldest go

  void ResetFriendData();
  void GetChatRecord();

  // Friends. Only the state "offline" counts as offline.
  void CreateFriendInfo(const List<Friend>& friends);
  void NewFriend(Friend info);
  void UpdateFriendInfo(Friend info);
  void RemoveFriendInfo(uint64_t roleId);
  void SetCurrentFriend(Friend info);
  Friend GetFriendInfo(uint64_t roleId) const;
  bool IsFriend(uint64_t roleId) const;
  int32_t GetFriendOnlineCount() const;
  void OnStaminaGiven(uint64_t fromId, uint64_t toId);
  void TakeFriendStaminaRes(const List<uint64_t>& friendIds);

  // Requests that wait for the player's answer.
  void CreateInvitationInfo(const List<Ref<Protocol::FriendInvitation>>& invitations);
  void NewInvitaion(Ref<Protocol::FriendInvitation> invitation);
  void RemoveInvitation(uint64_t invitationId);
  Ref<Protocol::FriendInvitation> GetInvitionInfo(uint64_t invitationId) const;
  bool CheckFriend() const;  // whether there is one

  // Players to ask.
  void OnSearchRes(Ref<Protocol::SearchPlayerInfo> player);
  void UpdateRecommendRole(const List<Ref<Protocol::RoleBriefItem>>& roles);
  void DeleteRecommendRole(uint64_t roleId);
  List<PlayerBrief> GetRecommendRole() const;  // the player who was found comes first

  // Private chat. Lines of the history are not new.
  void OnReceiveMsg(const Protocol::ChatNotify& notify, bool isNew);
  void AddChatRecordDic(uint64_t roleId, Ref<ChatMsg> record);
  void UpdateChatRecordDic(uint64_t roleId, uint32_t msgId);  // marks it read
  void RemoveNeedRead(uint64_t roleId);
  bool NeedsReading(uint64_t roleId) const;
  bool CheckNeedReadChat() const;  // whether a friend's line is unread

  // For the voice service.
  void OnDownloadVoice(const std::string& fileId, uint32_t msgId);
  void OnUploadVoice(const std::string& fileId);
  Ref<ChatMsg> GetChatMsg(const std::string& key) const;  // of the selected friend; an empty one if there is none

  void Awake() override;

  void SortFriendInfoList();

  List<Friend> friendInfoList;  // friends who are online come first
  List<Ref<Protocol::FriendInvitation>> friendInvitationList;
  List<Ref<Protocol::RoleBriefItem>> recommendFriendList;
  std::string preChallengeName;  // of the last opponent who was a player
  Friend challengeFriendInfo;    // of the friend match under way
  Friend currentFriendInfo;      // selected on the friends screen
  Ref<Protocol::SearchPlayerInfo> searchPlayer;
  Ref<Protocol::SearchPlayerInfo> chanllengePlayer;  // the last opponent, once found
  uint64_t lastAddId = 0;                            // who was asked last
  List<uint64_t> needReadChatList;
  std::map<uint64_t, List<Ref<ChatMsg>>> chatList;  // by partner
  std::map<std::string, uint32_t> chatKey;          // a voice line's msgId by its recording or file
  std::string curRecordId;
  Protocol::ChatType chatType{};  // of the recording that is being uploaded

 private:
  void Changed();
};

inline FriendData& Friends() { return *FriendData::Instance(); }
