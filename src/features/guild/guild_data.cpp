/*
 * Keeps the client's copy of the guild and applies both the server's answers and the player's own
 * actions to it. Whether guildInfo is set decides what is asked for: members and wishes with a
 * guild, invitations without one. The member list then gives the player's rank, and the rank
 * decides whether applications are fetched. Where a change has to show at once, the method ends in
 * GuildChanged, and GuildMgr redraws the open screens from this copy.
 */
#include "features/guild/guild_data.h"

#include "account/account_data.h"
#include "dispatch/requests/guild_requests.h"
#include "features/chat/world_chat_data.h"
#include "features/guild/guild_mgr.h"
#include "features/guild/guild_rules.h"
#include "foundation/time_mgr.h"
#include "net/protocol/social.h"
#include "tables/heroes.h"
#include "tables/items.h"

namespace {

// The data can change while there is no GuildMgr, and then there is nothing to redraw.
void GuildChanged() {
  if (auto screens = GuildMgr::Instance()) screens->Redraw();
}

}  // namespace

void GuildData::Awake() { SetInstance(this, false); }

void GuildData::InitGuildInfo(uint32_t id, const std::string& name) {
  // The mark is cleared by each call, whatever the id, so founding a guild saves one request.
  // After SetGuildInfo with isCreate, the first call with the guild's id sends nothing and the
  // next one asks for the record again.
  const bool is_held = std::exchange(isCreateGuild, false) && guildInfo;
  if (id == 0) {
    // The reset has to come first: Init picks the list of guilds and SendBaseMsg asks for
    // invitations because guildInfo is null by then.
    ResetGuildInfo();
    if (auto screens = GuildMgr::Instance()) screens->Init();
    SendBaseMsg();
  } else if (!is_held) {
    GuildRequests::GuildInfoReq();
  }
  SetName(name);
}

void GuildData::ResetGuildInfo() {
  if (!guildInfo) return;
  guildInfo = nullptr;
  // Set directly, since SetMyMemberType would redraw through InitApplyInfo while half of the lists
  // are still filled. The one redraw comes at the end, when all is empty.
  myMemberType = Protocol::GuildMember_Nor;
  memberList.clear();
  applyList.clear();
  inviteList.clear();
  roleInfoDic.clear();
  mySupplicationInfo = nullptr;
  supplicationList.clear();
  recipientRecordList.clear();
  donationRecordList.clear();
  recipientItem = nullptr;
  isMySupComplete = false;
  addMemberId = 0;
  WorldChatData::Instance()->ClearGuildChatData();
  GuildChanged();
}

// Just the record is replaced; members and wishes keep their old contents until the answers to
// SendBaseMsg arrive.
void GuildData::SetGuildInfo(Ref<Protocol::CliGuild> cGuild, bool isCreate) {
  guildInfo = std::move(cGuild);
  isCreateGuild = isCreate;
  SendBaseMsg();
  GuildChanged();
}

void GuildData::SendBaseMsg() {
  if (!guildInfo) return GuildRequests::GuildInviteListReq();
  GuildRequests::GuildMemberListReq(guildInfo->guildId);
  GuildRequests::GuildCheckSupplicationRecordReq();
  GuildRequests::GuildCheckSupplicationReq();
}

void GuildData::SetName(const std::string& name) {
  if (guildInfo) guildInfo->guildName = name;
  GuildChanged();
}

void GuildData::SetAnnounce(const std::string& announce) {
  if (guildInfo) guildInfo->announce = announce;
  GuildChanged();
}

void GuildData::SetRecruitment(uint64_t endTime, const std::string& introduce) {
  if (!guildInfo) return;
  guildInfo->recruitEndTime = endTime;
  guildInfo->introduce = introduce;
}

void GuildData::InitMemberInfo(Ref<Protocol::GuildMemberInfo> members) {
  if (!guildInfo) return;
  memberList = members->memberList;
  // The list is the true count and overrides the one that UpdateApplyInfo raised in advance.
  guildInfo->memberCnt = uint32_t(memberList.size());
  // Taking the id out adds the newcomer's score once: 500 and a newcomer with 20 make 520, and the
  // next list adds nothing. If the list doesn't name him, the id is dropped all the same.
  if (const auto newcomer = GetMemberInfo(std::exchange(addMemberId, 0))) guildInfo->score += newcomer->score;
  if (const auto own = GetMemberInfo(Player().RoleInfo->roleId)) SetMyMemberType(own->memberType);
  WorldChatData::Instance()->InitGuildGrettNotify(guildInfo->chiefId);
  GuildChanged();
}

void GuildData::SetMyMemberType(Protocol::GuildMemberType type) {
  myMemberType = type;
  // A player who is no officer gets an empty list, so after a demotion the old applications and
  // their red dot disappear.
  if (IsOfficer())
    GuildRequests::GuildApplyListReq();
  else
    InitApplyInfo(nullptr);
}

void GuildData::SetOtherMemeberType(uint64_t roleId, uint32_t iType) {
  // This reference keeps the member's record alive, so his score can still be read after he is
  // erased from the list.
  const auto member = GetMemberInfo(roleId);
  if (!member || !guildInfo) return;
  if (iType == 0) {
    std::erase(memberList, member);
    std::erase_if(supplicationList, [&](const auto& wish) { return wish->roleId == roleId; });
    // The score can't fall below 0: with 30 in the guild and 50 for the member, 30 is taken off.
    guildInfo->score -= std::min(guildInfo->score, member->score);
    guildInfo->memberCnt = uint32_t(memberList.size());
  } else {
    // Changes the entry in the list; the player's own rank in myMemberType is set by
    // SetMyMemberType.
    member->memberType = Protocol::GuildMemberType(iType);
    if (iType == Protocol::GuildMember_Chief) guildInfo->chiefId = roleId;
  }
  GuildChanged();
}

Ref<Protocol::GuildMemberItem> GuildData::GetMemberInfo(uint64_t id) const {
  for (const auto& member : memberList)
    if (member->memberId == id) return member;
  return nullptr;
}

bool GuildData::IsOfficer() const {
  return myMemberType == Protocol::GuildMember_Chief || myMemberType == Protocol::GuildMember_Elder;
}

void GuildData::InitRoleInfoDic(const Records<Protocol::RoleBriefItem>& briefs) {
  // Adds or replaces and removes no one, so the players named by several lists gather here until
  // the guild is reset.
  for (const auto& brief : briefs) roleInfoDic[brief->roleId] = brief;
}

Ref<Protocol::RoleBriefItem> GuildData::GetRoleInfo(uint64_t id) const {
  const auto* brief = Find(roleInfoDic, id);
  return brief ? *brief : nullptr;
}

PlayerBrief GuildData::BriefOf(uint64_t id) const {
  if (const auto brief = GetRoleInfo(id)) return PlayerBrief(*brief);
  PlayerBrief unknown;
  unknown.roleId = id;
  // Writes the lower 32 bits of the id, so 4294967301 becomes "5". The full id stays in roleId.
  unknown.name = std::to_string(uint32_t(id));
  return unknown;
}

void GuildData::InitApplyInfo(const Ref<Protocol::GuildApplyInfo>& applyInfo) {
  applyList = applyInfo ? applyInfo->applyList : Records<Protocol::GuildApplyItem>();
  GuildChanged();
}

void GuildData::InitInviteInfo(const Ref<Protocol::GuildInviteInfo>& inviteInfo) {
  inviteList = inviteInfo ? inviteInfo->inviteList : Records<Protocol::GuildInviteItem>();
  GuildChanged();
}

void GuildData::UpdateApplyInfo(uint32_t id, bool isPass) {
  const auto application = std::ranges::find(applyList, id, [](const auto& item) { return item->applyId; });
  // An id that isn't in the list is ignored, so an answer that comes twice doesn't count the
  // applicant twice.
  if (application == applyList.end() || !guildInfo) return;
  if (isPass) {
    ++guildInfo->memberCnt;
    // Read before the application is erased. The requested member list brings the applicant's
    // score, and InitMemberInfo adds it by this id.
    addMemberId = (*application)->memberId;
    GuildRequests::GuildMemberListReq(guildInfo->guildId);
  }
  applyList.erase(application);
  GuildChanged();
}

void GuildData::UpdateInviteInfo(uint32_t id) {
  std::erase_if(inviteList, [id](const auto& invitation) { return invitation->inviteId == id; });
  GuildChanged();
}

// Goes from the fragment to its hero and on to the hero's rarity; if either row is missing the
// result is 0.
uint32_t GuildData::GetSupplicationFragmentCount(uint32_t itemId) {
  const auto item = ItemRow(itemId);
  const auto hero = item ? HeroRow(item->m_uiHeroId) : nullptr;
  return hero ? GetRarityFragmentCount(hero->m_uiRarity) : 0;
}

uint32_t GuildData::GetRarityFragmentCount(uint32_t rarity) {
  static constexpr const char* kKeys[] = {"FragmentCNum", "FragmentBNum", "FragmentANum", "FragmentSNum"};
  // Rarity 1 reads the first key and 4 the last. For 0 the unsigned subtraction wraps to the
  // largest number, which fails the test just as 5 does, and both give 0.
  return rarity - 1 < std::size(kKeys) ? GuildRules::Value(kKeys[rarity - 1]) : 0;
}

void GuildData::InitSupplicationList(const Records<Protocol::GuildSupplicationInfo>& wishes) {
  supplicationList = wishes;
  // Entries without a wish go first, because sorting and donating use the wish without a check.
  std::erase_if(supplicationList, [](const auto& wish) { return !wish->supplication; });
  // The player's wish is the very object in the list, not a copy, and sorting recognises it by
  // that. If the list has none of his, the old one stays.
  for (const auto& wish : supplicationList)
    if (wish->roleId == Player().RoleInfo->roleId) mySupplicationInfo = wish->supplication;
  GuildChanged();
}

void GuildData::ResetMySupplicationInfo(uint32_t pieceId) {
  mySupplicationInfo = New<Protocol::SupplicationInfo>();
  mySupplicationInfo->pieceId = pieceId;
  mySupplicationInfo->supplicationTime = TimeMgr::Instance()->GetCurrentServerTime();
  // CheckMySupplicationComplete keeps this mark once it is set, so a new wish has to clear it.
  isMySupComplete = false;
  auto own = New<Protocol::GuildSupplicationInfo>();
  own->roleId = Player().RoleInfo->roleId;
  own->supplication = mySupplicationInfo;
  // The previous wish goes before the new one is added, so the player has one entry.
  std::erase_if(supplicationList, [&](const auto& wish) { return wish->roleId == own->roleId; });
  supplicationList.push_back(own);
  GuildChanged();
}

// False sorts before true, and the first difference decides: fulfilled wishes go last, then the
// player's own, then those he has given to today, then those he has no fragments for. A wish for
// 10 that has received 10 thus comes after his own with 4. Equal ones keep their order.
void GuildData::SortSupplicationList() {
  std::ranges::stable_sort(supplicationList, {}, [this](const auto& entry) {
    const Protocol::SupplicationInfo& wish = *entry->supplication;
    return std::tuple(wish.currentNum >= GetSupplicationFragmentCount(wish.pieceId),
                      entry->supplication == mySupplicationInfo,
                      GuildMgr::CheckDonateOther(entry->roleId, wish.pieceId, wish.supplicationTime),
                      Player().GetItemCount(wish.pieceId) == 0);
  });
}

void GuildData::InitSupplicationRecord(const Records<Protocol::RecipientRecord>& received,
                                       const Records<Protocol::DonationRecord>& given) {
  recipientRecordList = received;
  donationRecordList = given;
  GuildChanged();
}

// Books the gift on the recipient's wish and in the player's records without asking the server
// again. CheckDonateOther reads the new record, so it needs the server's time to compare with the
// wish's.
void GuildData::UpdateDonationList(uint64_t memberId, uint32_t pieceId, uint32_t pieceNum) {
  for (const auto& wish : supplicationList)
    if (wish->roleId == memberId) wish->supplication->currentNum += pieceNum;
  auto record = New<Protocol::DonationRecord>();
  record->recipient = memberId;
  record->pieceId = pieceId;
  record->pieceNum = pieceNum;
  record->donateTime = TimeMgr::Instance()->GetCurrentServerTime();
  donationRecordList.push_back(record);
  GuildChanged();
}

// Gifts add up until they are presented: 3 and then 2 make 5. Just the number grows, and the rest
// stays as in the first gift, which is copied so that the caller's item isn't changed.
void GuildData::UpdateRecipientItem(const Protocol::DBItemInfo& item) {
  if (recipientItem)
    recipientItem->itemNum += item.itemNum;
  else
    recipientItem = New<Protocol::DBItemInfo>(item);
}

MEMBERS(GuildData, Component, guildInfo, myMemberType, memberList, applyList, inviteList, mySupplicationInfo,
        supplicationList, recipientRecordList, donationRecordList, recipientItem, isCreateGuild, isMySupComplete,
        addMemberId, curBattleBossDamage, InitGuildInfo, ResetGuildInfo, SetGuildInfo, SendBaseMsg, SetName,
        SetAnnounce, SetRecruitment, InitMemberInfo, SetMyMemberType, SetOtherMemeberType, GetMemberInfo, GetRoleInfo,
        UpdateApplyInfo, UpdateInviteInfo, GetSupplicationFragmentCount, GetRarityFragmentCount,
        ResetMySupplicationInfo, SortSupplicationList, UpdateDonationList, InitRoleInfoDic, InitApplyInfo,
        InitInviteInfo, InitSupplicationList, InitSupplicationRecord, UpdateRecipientItem)
