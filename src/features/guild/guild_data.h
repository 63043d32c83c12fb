// The client's copy of the player's guild: its record, members, applications and wishes; without a guild, the
// invitations. Each change redraws the guild's screens and dots. Changes of what isn't held do nothing.
#pragma once

#include <map>

#include "features/shared/player_line.h"
#include "foundation/singleton_smart.h"
#include "net/protocol/guild.h"
#include "net/protocol/guild_event.h"

class GuildData : public SingletonSmart<GuildData> {
 public:
  template <class T>
  using Records = List<Ref<T>>;

  void InitGuildInfo(uint32_t id, const std::string& name);  // the membership as the server tells it; 0: none
  void ResetGuildInfo();                                     // without a guild it clears nothing
  void SetGuildInfo(Ref<Protocol::CliGuild> cGuild, bool isCreate);
  void SendBaseMsg();
  void SetName(const std::string& name);
  void SetAnnounce(const std::string& announce);
  void SetRecruitment(uint64_t endTime, const std::string& introduce);

  // Members.
  void InitMemberInfo(Ref<Protocol::GuildMemberInfo> members);
  void SetMyMemberType(Protocol::GuildMemberType type);
  void SetOtherMemeberType(uint64_t roleId, uint32_t iType);  // with 0 the member is gone
  Ref<Protocol::GuildMemberItem> GetMemberInfo(uint64_t id) const;
  bool IsOfficer() const;  // the player is the chief or an elder

  // The players whom the lists name.
  void InitRoleInfoDic(const Records<Protocol::RoleBriefItem>& briefs);
  Ref<Protocol::RoleBriefItem> GetRoleInfo(uint64_t id) const;
  PlayerBrief BriefOf(uint64_t id) const;  // an unknown player goes by his number

  // Applications and invitations. A null record is an empty list.
  void InitApplyInfo(const Ref<Protocol::GuildApplyInfo>& applyInfo);
  void InitInviteInfo(const Ref<Protocol::GuildInviteInfo>& inviteInfo);
  void UpdateApplyInfo(uint32_t id, bool isPass);
  void UpdateInviteInfo(uint32_t id);

  // Wishes, which the protocol calls supplications. How many fragments one asks for; 0 for what is unknown.
  static uint32_t GetSupplicationFragmentCount(uint32_t itemId);
  static uint32_t GetRarityFragmentCount(uint32_t rarity);
  void InitSupplicationList(const Records<Protocol::GuildSupplicationInfo>& wishes);
  void ResetMySupplicationInfo(uint32_t pieceId);
  void SortSupplicationList();  // those that the player can help with come first
  void InitSupplicationRecord(const Records<Protocol::RecipientRecord>& received,
                              const Records<Protocol::DonationRecord>& given);
  void UpdateDonationList(uint64_t memberId, uint32_t pieceId, uint32_t pieceNum);  // the player has given them
  void UpdateRecipientItem(const Protocol::DBItemInfo& item);

  void Awake() override;

  Ref<Protocol::CliGuild> guildInfo;  // null without a guild
  Protocol::GuildMemberType myMemberType = Protocol::GuildMember_Nor;
  Records<Protocol::GuildMemberItem> memberList;
  Records<Protocol::GuildApplyItem> applyList;
  Records<Protocol::GuildInviteItem> inviteList;
  std::map<uint64_t, Ref<Protocol::RoleBriefItem>> roleInfoDic;
  Ref<Protocol::SupplicationInfo> mySupplicationInfo;
  Records<Protocol::GuildSupplicationInfo> supplicationList;
  Records<Protocol::RecipientRecord> recipientRecordList;
  Records<Protocol::DonationRecord> donationRecordList;
  Ref<Protocol::DBItemInfo> recipientItem;  // received and credited, but not yet presented
  bool isCreateGuild = false;               // the record came with the founding, and needn't be asked for
  bool isMySupComplete = false;
  uint64_t addMemberId = 0;         // an accepted applicant, until the member list names him
  int32_t curBattleBossDamage = 0;  // the player's, before the present fight
};

inline GuildData& OwnGuild() { return *GuildData::Instance(); }
