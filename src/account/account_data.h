// The client's one copy of the logged-in player's state. Every screen reads it; only answers and notifications of the
// server change it. Records are kept as they came and shared, never copied. A login makes a new one.
#pragma once

#include "foundation/flag_set.h"
#include "foundation/singleton_smart.h"
#include "net/protocol/common.h"
#include "net/protocol/role.h"
#include "tables/table.h"

namespace Protocol {
enum StatisticsType : int32_t;
struct AnnounceInfo;
struct CommissionItem;
struct CreateRoleRes;
struct DBScrollSetInfo;
struct DBTeamInfo;
struct GoodsInfo;
struct LevelBattleInfo;
struct LoginRes;
struct LotteryStInfo;
struct OperateScrollSetRes;
struct OperateTeamInfoRes;
struct RankPlayerInfo;
}  // namespace Protocol

struct ScrollStaticData;

// The screen that the lobby opens again after a battle.
enum class LobbyOpenPanel {
  NONE,
  PACKAGE_PANEL,
  SCROLL_PANEL,
  SUMMONER_PANEL,
  DAILY_PANEL,
  BOSS_PANEL,
  PVP_PANEL,
  ADVENTURE_PANEL,
  Garden_PANEL,
  ACTION_PANEL,
  ACTIVITY_PANEL,
  BRANCH_PANEL,
  MANMACHINE_PANEL,
  GUILDBATTLE_PANEL,
  MULTIPLETEAM
};

class AccountData : public SingletonSmart<AccountData> {
 public:
  template <class T>
  using Records = List<Ref<T>>;
  using Flags = Ref<FlagSet>;
  using StatisticsType = Protocol::StatisticsType;

  AccountData();
  ~AccountData() override;
  // Replaces the current state by an empty one on the same object.
  static AccountData& Renew();
  void Awake() override;

  // Filling.
  void FillFromLogin(const Protocol::LoginRes& answer);
  void FillFromPart(const Protocol::DBPlayerInfoPartNotify& part);
  void FillFromCreateRole(const Protocol::CreateRoleRes& answer);
  void InitHeros(const Records<Protocol::DBHeroInfo>& heros);
  void InitDBStatisticsInfo(Records<Protocol::DBStatistics> statistics);
  void UpdateDBStatisticsInfo(Ref<Protocol::DBStatistics> st);
  void UpdateEquipmentList(Records<Protocol::EquipInfo> list);
  // A missing byte field leaves the set as it is. Books and levels ignore every call after the first.
  void InitIconUnlockInfo(const Protocol::OptionalText& bytes);
  void InitBookUnlockInfo(const Protocol::OptionalText& bytes);
  void InitLevelUnlockInfo(const Protocol::OptionalText& bytes);
  void InitUniqueGoodsUnlockInfo(const Protocol::OptionalText& bytes);
  void InitAchiInfo(const Protocol::OptionalText& bytes);
  void InitActivityInfo(const Protocol::OptionalText& bytes);
  void InitActivityLevelUnLockInfo(const Protocol::OptionalText& bytes);
  void InitActorInfo(uint32_t flags);
  void InitSignInfo();
  void InitOnlineInfo();

  // Changes, applied as the server tells them; no rule of the game is checked.
  void ItemOperate(const Ref<Protocol::OperateItem>& op);
  void AddItem(const Protocol::DBItemInfo& row);
  void RemoveItem(const Protocol::DBItemInfo& row);
  void UpdateSubLists();
  void ResOperate(Protocol::CurrencyType type, uint32_t value, bool isAdd);
  void CurrencyOperate(const Records<Protocol::CurrencyItem>& list, bool isAdd);
  void SetStamina(uint32_t value, uint32_t cap);
  void UpdataMaxStamina();
  void HeroOperate(const Ref<Protocol::OperateHero>& op);
  void HeroOperateGacha(const Ref<Protocol::OperateHero>& op);
  void AddHero(Ref<Protocol::DBHeroInfo> hero);
  void UpdateHero(Ref<Protocol::DBHeroInfo> hero);
  bool UpdateHeroInfo(uint32_t id, Ref<Protocol::DBHeroInfo> hero);
  void SortHero();
  void AutoFillHeroSkillSlots(uint32_t heroId);
  void UpdateHeroSkillData(uint32_t heroId, Ref<Protocol::SkillData> skills);
  void UpdateHeroFriendShip(uint32_t heroId, uint32_t value);
  void TeamOperate(const Ref<Protocol::OperateTeamInfoRes>& op);
  void AddTeam(Ref<Protocol::DBTeamInfo> team);
  void UpdataTeam(Ref<Protocol::DBTeamInfo> team, uint32_t index);
  void ScrollSetOperate(const Protocol::OperateScrollSetRes& op);
  void DeleteScrollSet(uint32_t id);
  void AddScroll(Ref<Protocol::DBScrollInfo> scroll);
  void SortScrolls();
  void RemoveScrollNew(uint32_t id);
  void AddEquipment(Ref<Protocol::EquipInfo> equipment);
  void OperatorEquip(const Ref<Protocol::OperateEquip>& op);
  void RemoveEquipment(uint64_t uniqueId);
  void UpdateLevelBattleInfo(Ref<Protocol::LevelBattleInfo> info);
  void ClealDailyBattleInfo();
  void RemoveTask(uint32_t taskId);
  void UpdateTaskPointFlag();
  void IconUnlock(uint32_t iconId);
  void BookUnlock(uint32_t bookId);
  void UniqueGoodsLock(uint32_t index);
  void SetActorLock(uint32_t petId);
  // `index` is the flag's number as FlagSet::Get takes it; don't convert it with EndianConvert.
  void SetAchiInfo(uint32_t index);
  void SetActivityInfo(uint32_t index);
  void SetCommissionInfo(const Records<Protocol::CommissionItem>& items);
  void SetPhoneDialogInfo(bool isMoments, Ref<Protocol::DialogChapterInfo> chapter);
  void SetPhoneHeroNickName(Ref<Protocol::HeroNickNameInfo> name);
  void SetChallengeBattleTeam(const List<uint32_t>& heros);
  void SetChallengeBattleScroll(const List<uint32_t>& scrolls);
  void SetChallengeBattleRecord(const Records<Protocol::ChallengeRecord>& records);

  // Mails. Whether one was read is kept on this device.
  void UpdateMails(Records<Protocol::DBMailInfo> mails);
  void AddMail(Ref<Protocol::DBMailInfo> mail);
  void RemoveMail(uint64_t mailId);
  void RemoveMutiMail(const List<uint64_t>& mailIds);
  void SetMailIsGet(uint64_t mailId);
  void SetMailIsRead(const Protocol::DBMailInfo& mail, bool isRead);
  bool GetMaillIsRead(uint64_t mailId) const;
  void UpdateItemMailCount(const Protocol::DBMailInfo& mail, bool isAdd);
  void SortMails();

  // Queries. Without a match they return null, 0 or false.
  int32_t GetDBStaticValue(uint32_t type) const;
  Ref<Protocol::DBStatistics> GetDBStatic(uint32_t type) const;
  Flags GetDBStaticValueToBitArray(uint32_t type) const;
  Flags GetDailyDayTaskAwardInfo(uint32_t type) const;
  Flags GetSevenDayTaskAwardInfo(uint32_t type) const;
  int32_t newPlayerSummonTimes() const;
  int32_t GetOnlineTime() const;  // minutes today
  int32_t GetOnlineTimeIncludeTask() const;
  uint32_t GetItemCount(uint32_t id) const;
  Ref<Protocol::DBItemInfo> GetItem(uint32_t id) const;
  int64_t GetItemIncludeMoneyCount(uint32_t id) const;  // 30, 31 and 32 are gold, diamonds and dust
  bool CheckEnoughItem(uint32_t id, uint32_t count) const;
  bool CheckEnoughItemSet(uint32_t setId) const;
  uint32_t GetHeroFragmentCount(uint32_t heroId) const;
  uint32_t GetScrollCount(uint32_t id) const;
  bool IsExistScroll(uint32_t id) const;
  bool ScrollIsNew(uint32_t id) const;
  Ref<Protocol::DBScrollSetInfo> GetScrollSetInfo(uint32_t id) const;
  RowRef<ScrollStaticData> GetTitleSSD(int32_t index) const;  // the card on a deck's button
  Ref<Protocol::DBHeroInfo> GetHeroInfoByUID(uint32_t id) const;
  Ref<Protocol::HeroSkillInfo> GetHeroSkillInfoByIndex(const Protocol::DBHeroInfo& hero, uint32_t skillIndex) const;
  Ref<Protocol::DBTeamInfo> GetTeamInfo(int32_t index) const;
  int32_t GetTeamCount() const;
  Ref<Protocol::FairyInfo> GetFairyInfo(uint32_t petId) const;
  Ref<Protocol::LevelBattleInfo> GetLevelBattleInfo(uint32_t levelId) const;  // an empty one when there is none
  Ref<Protocol::LotteryStInfo> GetLotteryStInfo(uint32_t lotteryId) const;
  Ref<Protocol::RankPlayerInfo> GetRankPlayerInfo(uint64_t roleId) const;
  bool GetCommissionFinish() const;
  bool GetIconUnlock(uint32_t iconId) const;
  bool GetActorLock(uint32_t petId) const;
  DateTime createTime() const;
  std::string VoiceID() const;

  // The conditions under which screens show a red point.
  bool IsHeroCanStarLevelUp(uint32_t heroId) const;
  bool IsHeroWakingUp(uint32_t heroId) const;
  bool IsHeroCanRankLevelUp(uint32_t heroId) const;
  bool IsHeroCanSkillLevelUp(uint32_t heroId) const;
  bool IsHeroCanSummon(uint32_t heroId) const;
  bool HasTeamEditRedPoint() const;

  // The content of the latest announcement notification, which a new login keeps.
  static List<Ref<Protocol::AnnounceInfo>> announceInfoList, advertisementInfoList;

  uint32_t account = 0;
  uint32_t playerId = 0;
  Ref<Protocol::DBRoleInfo> RoleInfo;
  Records<Protocol::DBHeroInfo> Heros;            // in the order of the hero table
  Records<Protocol::DBTeamInfo> Teams;            // the place is the team's index
  Records<Protocol::DBScrollInfo> Scrolls;        // by mana cost
  Records<Protocol::DBItemInfo> Items;            // all of them
  Records<Protocol::DBItemInfo> items, Consumes;  // those that are materials and fragments, and that are consumed
  Records<Protocol::DBStatistics> statistics;
  Records<Protocol::RankPlayerInfo> rankPlayers;
  Records<Protocol::GoodsInfo> materialGoods, honourGoods, guildGoods;
  uint32_t materialRefreshtimes = 0, honourRefreshtimes = 0, guildRefreshtimes = 0;
  int32_t systemItemMailCount = 0, seasonItemMailCount = 0;
  Records<Protocol::DBMailInfo> mails;  // newest first
  Records<Protocol::EquipInfo> equipments;

  // From the role record; flags by their number.
  Flags IconUnlockInfo, BookUnlockInfo, LevelUnlockInfo, ActivityLevelUnLockInfo, UniqueGoodsUnlockInfo, AchiInfo,
      ActorInfo, ActivityInfo;
  // From statistics.
  Flags DailyGoodsUnlockInfo, WeeklyGoodsUnlockInfo, FreeStaminaGetInfo, PvpDailyGetInfo, PvpWeeklyGetInfo,
      MatchMachineDailyInfo, TaskActiveAwardGetInfo, StaminaGetInfo, OnlineAwardGetInfo, RechargeInfo, VipGiftGetInfo,
      MonthCradAwardGetInfo, DevilCompleteInfo, AccumulativeRechargeInfo, AchieveGainInfo, TimeLimitGiftInfo,
      RebackLoginCompleteInfo, RebackQuestionnaireCompleteInfo, TutorialCompleteInfo;
  std::map<uint32_t, Flags> sevenDayTaskAwardGetInfo, dailyTaskAwardGetInfo;

  Ref<Protocol::DBScrollSetInfos> scrollset;
  Ref<Protocol::DailyTaskInfo> dailyTaskInfos;
  uint32_t leaderBoardRank = 0;
  Ref<Protocol::MillInfo> gardenInfo;
  Ref<Protocol::EquipComposeItem> equipItem;
  Ref<Protocol::ActivityInfo> actInfo;
  std::string friendMatchPassword;

  // The purchases that await an answer: of the shop's goods, and for tickets.
  Protocol::CurrencyType buyType{};
  uint32_t buyItemId = 0, buyGoodsIndex = 0;
  uint32_t buyRechargeId = 0;

  bool canSignToday = false;
  int32_t monthSignday = 0, signedCount = 0;
  uint32_t maxStamina = 0;
  int32_t eventQuestionIndex = 0;
  bool canAnswerToday = false;
  bool isVistor = false;
  int32_t initOnlineTime = 0;  // seconds online today, at the moment that follows
  uint64_t initServerTime = 0;
  LobbyOpenPanel lobbyOpenPanelEnum = LobbyOpenPanel::NONE;
  List<uint32_t> scrollNewIndexList;
  bool m_bNoRecharge = false;
  bool isFirstLogin = true;  // until the lobby has been shown
  Ref<Protocol::SundryInfo> sundryInfo;
  bool IsAdvShow = false, IsShowActivityTip = false;
  uint32_t activityBuyCount = 0;
  uint64_t nextActivityTime = 0;
  int32_t curActivityCoin = 0, curMultipleTeamStamina = 0;
  uint32_t challengeRankScore = 0;
  List<uint32_t> localNewHeroList;

 private:
  void FillFromRole(const Protocol::DBRoleInfo& role);
  int32_t SecondsHere() const;  // since the login or midnight
  void GainScroll(const Protocol::DBItemInfo& row);
  void LoseScroll(const Protocol::DBItemInfo& row);
  void UpdateFlags(uint32_t type, uint32_t value);
  void FillNewUserAchieve();
};

// The signed-in player.
inline AccountData& Player() { return *AccountData::Instance(); }
