// Which packet goes into which queue and to which handler: one row each. To add one, write the handler in its family's
// file under answers/ (it takes the message itself) and put it here in the place of NotBuiltYet.
#include "dispatch/answers/account_answers.h"
#include "dispatch/answers/chat_answers.h"
#include "dispatch/answers/garden_answers.h"
#include "dispatch/answers/hero_answers.h"
#include "dispatch/answers/login_answers.h"
#include "dispatch/answers/resource_answers.h"
#include "dispatch/message_handler.h"
#include "engine/log.h"
#include "foundation/debug_output.h"
#include "net/protocol/packets.h"
#include "net/protocol/schema.h"

using namespace Protocol;

namespace {

template <class T>
struct MessageOf;
template <class T>
struct MessageOf<void (*)(const T&)> {
  using Type = T;
};

// The name of a message class that is only declared here: its family's header would be included for this alone.
template <class T>
constexpr std::string_view MessageName() {
  std::string_view name = __PRETTY_FUNCTION__, before = "T = Protocol::";
  name.remove_prefix(name.find(before) + before.size());
  return name.substr(0, name.find_first_of(";]"));
}

template <auto kHandler>
Route Row(PacketId id, Queue queue) {
  using Type = typename MessageOf<decltype(kHandler)>::Type;
  return {id, queue, [](const Message* message) {
            if (!message || message->Info().name != MessageName<Type>())
              throw Error("the packet brings no " + std::string(MessageName<Type>()));
            kHandler(*reinterpret_cast<const Type*>(message));
          }};
}

template <PacketId kId>
void NotBuiltYet(const Message*) {
  static const std::string what = "the answer to " + std::string(NameOf(kId));
  PENDING(what);
}

// Waits its turn in the lobby, where nothing takes it.
template <PacketId kId>
Route Unheard() {
  return {kId, Queue::Lobby,
          [](const Message*) { DebugOutput::LogError("OnLobbyMessage Error " + std::string(NameOf(kId))); }};
}

const Route kRoutes[] = {
    Row<LoginAnswers::OnLoginRes>(PID_LOGINRES, Queue::Global),
    Row<LoginAnswers::OnCreatePlayerRes>(PID_CREATE_ROLE_RES, Queue::Global),
    Row<AccountAnswers::TimeSyncRes>(PID_TIME_RES, Queue::Global),
    Row<AccountAnswers::OnLeadBoardRes>(PID_LEADERBOARD_RES, Queue::Global),
    Row<LoginAnswers::LoginAccountRes>(PID_LOGIN_ACCOUNT_RES, Queue::Global),
    Row<LoginAnswers::SelectAreaRes>(PID_SELECT_AREA_RES, Queue::Global),
    {PID_REGISTER_ACCOUNT_RES, Queue::Global, nullptr},
    {PID_BIND_ACCOUNT_RES, Queue::Global, nullptr},
    {PID_RESET_PASSWORD_RES, Queue::Global, nullptr},
    {PID_APPLY_IDENTIFY_CODE_RES, Queue::Global, nullptr},
    {PID_BIND_ID_CARD_RES, Queue::Global, nullptr},
    Row<AccountAnswers::OnReviveCoinRes>(PID_USE_REVIVE_COIN_RES, Queue::Global),
    Row<LoginAnswers::ChangePlatformRes>(PID_CHANGE_PLATFORM_RES, Queue::Global),
    {PID_CHANGE_CHAT_CHANNEL_RES, Queue::Global, NotBuiltYet<PID_CHANGE_CHAT_CHANNEL_RES>},
    {PID_CHANNEL_CHAT_RES, Queue::Global, NotBuiltYet<PID_CHANNEL_CHAT_RES>},
    {PID_OPERATE_EVENT_TASK_RES, Queue::Global, NotBuiltYet<PID_OPERATE_EVENT_TASK_RES>},
    Row<AccountAnswers::ChangeNameRes>(PID_CHANGE_NAME_RES, Queue::Global),
    Row<AccountAnswers::RebackCodeRes>(PID_REBACK_CODE_RES, Queue::Global),
    Row<AccountAnswers::OnRankStarUpdateNtf>(PID_RANK_STAR_UPDATE_NTF, Queue::Global),
    Row<AccountAnswers::OnStatisticsUpdateNtf>(PID_STATISTICS_UPDATE_NTF, Queue::Global),
    {PID_LB_RANK_NTF, Queue::Global, nullptr},
    Row<AccountAnswers::StaminaUpdateNtf>(PID_STAMINA_UPDATE_NTF, Queue::Global),
    Row<AccountAnswers::OnKickOutNtf>(PID_KICKOUT_NTF, Queue::Global),
    Row<AccountAnswers::DailyBatteinfoNtf>(PID_UPDATE_DAILYBATTLEINFO_NTF, Queue::Global),
    Row<AccountAnswers::AnnounceNtf>(PID_ANNOUNCE_NOTIFY, Queue::Global),
    Row<AccountAnswers::HeroFsUpdateNtf>(PID_HERO_FS_UPDATE_NTF, Queue::Global),
    Row<AccountAnswers::UpdateLotteryStatsNtf>(PID_UPDATE_LOTTERY_STATS_NTF, Queue::Global),
    Row<AccountAnswers::GMNoticeNotify>(PID_GM_NOTICE_NTF, Queue::Global),
    Row<LoginAnswers::OnRoleInfoNotify>(PID_ROLEINFO_PART_NTF, Queue::Global),
    Row<AccountAnswers::IdentityNtf>(PID_IDENTIFYINFOEX_NTF, Queue::Global),
    Row<AccountAnswers::MagicBookUpdateNtf>(PID_UP_MAGIC_BOOK_NTF, Queue::Global),
    Row<AccountAnswers::MagicPageUpdateNtf>(PID_UP_MAGIC_BOOK_PAGE_NTF, Queue::Global),
    {PID_CHANNEL_CHAT_NTF, Queue::Global, NotBuiltYet<PID_CHANNEL_CHAT_NTF>},
    {PID_UPDATE_EVENT_STAT_NTF, Queue::Global, NotBuiltYet<PID_UPDATE_EVENT_STAT_NTF>},
    {PID_ADD_NEW_EVENT_NTF, Queue::Global, NotBuiltYet<PID_ADD_NEW_EVENT_NTF>},
    {PID_UPDATE_EVENTINFOS_NTF, Queue::Global, NotBuiltYet<PID_UPDATE_EVENTINFOS_NTF>},

    {PID_OPERATE_TEAMINFO_RES, Queue::Lobby, NotBuiltYet<PID_OPERATE_TEAMINFO_RES>},
    {PID_OPERATE_SCROLLSET_RES, Queue::Lobby, NotBuiltYet<PID_OPERATE_SCROLLSET_RES>},
    {PID_JOIN_MATCH_RES, Queue::Lobby, NotBuiltYet<PID_JOIN_MATCH_RES>},
    {PID_CANCEL_MATCH_RES, Queue::Lobby, NotBuiltYet<PID_CANCEL_MATCH_RES>},
    Row<HeroAnswers::ConfigHeroSkillRes>(PID_CONFIG_HERO_SKILL_RES, Queue::Lobby),
    {PID_HERO_SKILL_UPGRADE_RES, Queue::Lobby, NotBuiltYet<PID_HERO_SKILL_UPGRADE_RES>},
    {PID_IDENTIFY_ITEM_RES, Queue::Lobby, NotBuiltYet<PID_IDENTIFY_ITEM_RES>},
    {PID_USE_ITEM_RES, Queue::Lobby, NotBuiltYet<PID_USE_ITEM_RES>},
    {PID_CHANGE_DRAWING_RES, Queue::Lobby, NotBuiltYet<PID_CHANGE_DRAWING_RES>},
    {PID_HERO_UPGRADE_RES, Queue::Lobby, NotBuiltYet<PID_HERO_UPGRADE_RES>},
    {PID_BUG_GOODS_RES, Queue::Lobby, NotBuiltYet<PID_BUG_GOODS_RES>},
    {PID_CHANGE_ICON_RES, Queue::Lobby, NotBuiltYet<PID_CHANGE_ICON_RES>},
    {PID_REFRESH_GOODS_RES, Queue::Lobby, NotBuiltYet<PID_REFRESH_GOODS_RES>},
    {PID_GET_MAIL_ATTACHMENT_RES, Queue::Lobby, NotBuiltYet<PID_GET_MAIL_ATTACHMENT_RES>},
    {PID_GET_ALL_CURRENCY_MAIL_RES, Queue::Lobby, NotBuiltYet<PID_GET_ALL_CURRENCY_MAIL_RES>},
    {PID_COMPLETE_TASK_RES, Queue::Lobby, NotBuiltYet<PID_COMPLETE_TASK_RES>},
    {PID_FIRST_BRAWL_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_FIRST_BRAWL_AWARD_RES>},
    Row<ResourceAnswers::OpenGiftPackageRes>(PID_OPEN_GIFTPACKAGE_RES, Queue::Lobby),
    {PID_DAILY_SIGN_RES, Queue::Lobby, NotBuiltYet<PID_DAILY_SIGN_RES>},
    {PID_COMPOSE_HERO_RES, Queue::Lobby, NotBuiltYet<PID_COMPOSE_HERO_RES>},
    {PID_IDENTIFY_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_IDENTIFY_AWARD_RES>},
    {PID_SPEEDUP_IDENTIFY_RES, Queue::Lobby, NotBuiltYet<PID_SPEEDUP_IDENTIFY_RES>},
    {PID_CDKEY_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_CDKEY_AWARD_RES>},
    {PID_UNIVERSAL_FRAGMENT_RES, Queue::Lobby, NotBuiltYet<PID_UNIVERSAL_FRAGMENT_RES>},
    {PID_BUY_RECHARGE_GOODS_RES, Queue::Lobby, NotBuiltYet<PID_BUY_RECHARGE_GOODS_RES>},
    {PID_CHANGE_HERO_SKIN_RES, Queue::Lobby, NotBuiltYet<PID_CHANGE_HERO_SKIN_RES>},
    {PID_DISENCHANT_SCROLL_RES, Queue::Lobby, NotBuiltYet<PID_DISENCHANT_SCROLL_RES>},
    {PID_DISENCHANT_EXTRA_SCROLL_RES, Queue::Lobby, NotBuiltYet<PID_DISENCHANT_EXTRA_SCROLL_RES>},
    {PID_ACHIEVEMENT_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_ACHIEVEMENT_AWARD_RES>},
    Row<ResourceAnswers::BuyResourcesRes>(PID_BUY_RESOURCE_RES, Queue::Lobby),
    Row<ResourceAnswers::GetFreeStaminaRes>(PID_GET_STAMINA_RES, Queue::Lobby),
    {PID_ROBOT_EVENT_RES, Queue::Lobby, NotBuiltYet<PID_ROBOT_EVENT_RES>},
    {PID_COMPOSE_SCROLL_RES, Queue::Lobby, NotBuiltYet<PID_COMPOSE_SCROLL_RES>},
    {PID_ENTER_ARENA_RES, Queue::Lobby, NotBuiltYet<PID_ENTER_ARENA_RES>},
    {PID_SELECT_ARENA_RES, Queue::Lobby, NotBuiltYet<PID_SELECT_ARENA_RES>},
    {PID_CANCEL_ARENA_RES, Queue::Lobby, NotBuiltYet<PID_CANCEL_ARENA_RES>},
    {PID_UPGRADE_PET_RES, Queue::Lobby, NotBuiltYet<PID_UPGRADE_PET_RES>},
    {PID_SWEEP_LEVEL_RES, Queue::Lobby, NotBuiltYet<PID_SWEEP_LEVEL_RES>},
    {PID_RESET_LEVEL_DAILY_COUNT_RES, Queue::Lobby, NotBuiltYet<PID_RESET_LEVEL_DAILY_COUNT_RES>},
    {PID_EDIT_TEAM_RES, Queue::Lobby, NotBuiltYet<PID_EDIT_TEAM_RES>},
    {PID_HERO_RANK_UPGRADE_RES, Queue::Lobby, NotBuiltYet<PID_HERO_RANK_UPGRADE_RES>},
    {PID_PVP_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_PVP_AWARD_RES>},
    {PID_OPERATE_DEFAULT_PET_RES, Queue::Lobby, NotBuiltYet<PID_OPERATE_DEFAULT_PET_RES>},
    {PID_ACTIVE_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_ACTIVE_AWARD_RES>},
    {PID_ENTER_SHOP_RES, Queue::Lobby, NotBuiltYet<PID_ENTER_SHOP_RES>},
    Row<LoginAnswers::OnBattleReconnectRes>(PID_RECONNECT_BATTLE_RES, Queue::Lobby),
    {PID_COMMISSION_GET_INFO_RES, Queue::Lobby, NotBuiltYet<PID_COMMISSION_GET_INFO_RES>},
    {PID_COMMISSION_START_RES, Queue::Lobby, NotBuiltYet<PID_COMMISSION_START_RES>},
    {PID_COMMISSION_CANCEL_RES, Queue::Lobby, NotBuiltYet<PID_COMMISSION_CANCEL_RES>},
    {PID_COMMISSION_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_COMMISSION_AWARD_RES>},
    {PID_RECHARGE_BILL_RES, Queue::Lobby, NotBuiltYet<PID_RECHARGE_BILL_RES>},
    {PID_ONLINE_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_ONLINE_AWARD_RES>},
    {PID_STAMINA_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_STAMINA_AWARD_RES>},
    {PID_FIRST_CHARGE_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_FIRST_CHARGE_AWARD_RES>},
    {PID_BUY_VIP_BOX_RES, Queue::Lobby, NotBuiltYet<PID_BUY_VIP_BOX_RES>},
    {PID_UPGRADE_ACTOR_TALENT_RES, Queue::Lobby, NotBuiltYet<PID_UPGRADE_ACTOR_TALENT_RES>},
    Row<GardenAnswers::OnGardenInfoRes>(PID_MILL_INFO_RES, Queue::Lobby),
    {PID_MILL_OPEN_SLOT_RES, Queue::Lobby, NotBuiltYet<PID_MILL_OPEN_SLOT_RES>},
    {PID_MILL_UPGRADE_RES, Queue::Lobby, NotBuiltYet<PID_MILL_UPGRADE_RES>},
    {PID_MILL_REFRESH_RES, Queue::Lobby, NotBuiltYet<PID_MILL_REFRESH_RES>},
    {PID_MILL_START_RES, Queue::Lobby, NotBuiltYet<PID_MILL_START_RES>},
    {PID_MILL_CANCEL_RES, Queue::Lobby, NotBuiltYet<PID_MILL_CANCEL_RES>},
    {PID_MILL_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_MILL_AWARD_RES>},
    Row<GardenAnswers::OnSmithInfoRes>(PID_EQUIP_COMPOSE_INFO_RES, Queue::Lobby),
    {PID_EQUIP_COMPOSE_START_RES, Queue::Lobby, NotBuiltYet<PID_EQUIP_COMPOSE_START_RES>},
    {PID_EQUIP_COMPOSE_COMPLETE_RES, Queue::Lobby, NotBuiltYet<PID_EQUIP_COMPOSE_COMPLETE_RES>},
    {PID_EQUIP_EQUIPMENT_RES, Queue::Lobby, NotBuiltYet<PID_EQUIP_EQUIPMENT_RES>},
    {PID_SPEED_UP_MILL_HOLE_RES, Queue::Lobby, NotBuiltYet<PID_SPEED_UP_MILL_HOLE_RES>},
    {PID_SPEED_UP_EQUIP_COMPOSE_RES, Queue::Lobby, NotBuiltYet<PID_SPEED_UP_EQUIP_COMPOSE_RES>},
    {PID_MONTH_SIGN_RES, Queue::Lobby, NotBuiltYet<PID_MONTH_SIGN_RES>},
    {PID_MONTH_CARD_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_MONTH_CARD_AWARD_RES>},
    {PID_TOTAL_RECHARGE_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_TOTAL_RECHARGE_AWARD_RES>},
    {PID_DAILY_TASK_INFO_RES, Queue::Lobby, NotBuiltYet<PID_DAILY_TASK_INFO_RES>},
    {PID_APPLE_RECEIPT_VERIFY_RES, Queue::Lobby, NotBuiltYet<PID_APPLE_RECEIPT_VERIFY_RES>},
    {PID_UNLOCK_DIALOG_CHAPTER_RES, Queue::Lobby, NotBuiltYet<PID_UNLOCK_DIALOG_CHAPTER_RES>},
    {PID_SELECT_CHOICE_RES, Queue::Lobby, NotBuiltYet<PID_SELECT_CHOICE_RES>},
    {PID_TIME_RECHARGE_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_TIME_RECHARGE_AWARD_RES>},
    {PID_CHANGE_HERO_NICKNAME_RES, Queue::Lobby, NotBuiltYet<PID_CHANGE_HERO_NICKNAME_RES>},
    {PID_GRAB_PIECE_RES, Queue::Lobby, NotBuiltYet<PID_GRAB_PIECE_RES>},
    {PID_ACTIVITY_SIGN_RES, Queue::Lobby, NotBuiltYet<PID_ACTIVITY_SIGN_RES>},
    {PID_GROW_FUND_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_GROW_FUND_AWARD_RES>},
    {PID_JIGSAW_INFO_RES, Queue::Lobby, NotBuiltYet<PID_JIGSAW_INFO_RES>},
    {PID_JIGSAW_TASK_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_JIGSAW_TASK_AWARD_RES>},
    {PID_JIGSAW_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_JIGSAW_AWARD_RES>},
    {PID_QUESTION_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_QUESTION_AWARD_RES>},
    {PID_DONATE_LOVE_GIFT_RES, Queue::Lobby, NotBuiltYet<PID_DONATE_LOVE_GIFT_RES>},
    {PID_DISENCHANT_FRAGMENT_RES, Queue::Lobby, NotBuiltYet<PID_DISENCHANT_FRAGMENT_RES>},
    {PID_UNLOCK_EXTRA_CHAPTER_RES, Queue::Lobby, NotBuiltYet<PID_UNLOCK_EXTRA_CHAPTER_RES>},
    {PID_SEVEN_DAY_TASK_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_SEVEN_DAY_TASK_AWARD_RES>},
    {PID_SEVEN_DAY_TASK_OVER_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_SEVEN_DAY_TASK_OVER_AWARD_RES>},
    {PID_SEVEN_DAY_LOGIN_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_SEVEN_DAY_LOGIN_AWARD_RES>},
    {PID_SCORE_ACT_LEADERBOARD_RES, Queue::Lobby, NotBuiltYet<PID_SCORE_ACT_LEADERBOARD_RES>},
    {PID_SCORE_ACT_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_SCORE_ACT_AWARD_RES>},
    {PID_HALF_MONTH_SIGN_RES, Queue::Lobby, NotBuiltYet<PID_HALF_MONTH_SIGN_RES>},
    {PID_FRIENDSHIP_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_FRIENDSHIP_AWARD_RES>},
    {PID_DEL_MAIL_RES, Queue::Lobby, NotBuiltYet<PID_DEL_MAIL_RES>},
    {PID_BUY_IDENTIFY_SLOT_RES, Queue::Lobby, NotBuiltYet<PID_BUY_IDENTIFY_SLOT_RES>},
    {PID_LEVEL_FUND_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_LEVEL_FUND_AWARD_RES>},
    Row<ResourceAnswers::ActivityBuyNotify>(PID_BUY_ACTIVITY_STAMINA_RES, Queue::Lobby),
    {PID_ACTIVITY_RANK_INFO_RES, Queue::Lobby, NotBuiltYet<PID_ACTIVITY_RANK_INFO_RES>},
    {PID_GET_LOTTERY_SPECIAL_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_GET_LOTTERY_SPECIAL_AWARD_RES>},
    {PID_GET_SPECIAL_GACHA_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_GET_SPECIAL_GACHA_AWARD_RES>},
    {PID_LOCK_UNLOCK_MAGIC_BOOK_RES, Queue::Lobby, NotBuiltYet<PID_LOCK_UNLOCK_MAGIC_BOOK_RES>},
    {PID_EQUIP_MAGIC_BOOK_RES, Queue::Lobby, NotBuiltYet<PID_EQUIP_MAGIC_BOOK_RES>},
    {PID_INSERT_BOOKPAGE_RES, Queue::Lobby, NotBuiltYet<PID_INSERT_BOOKPAGE_RES>},
    {PID_MAGIC_BOOK_PAGE_UP_LV_RES, Queue::Lobby, NotBuiltYet<PID_MAGIC_BOOK_PAGE_UP_LV_RES>},
    {PID_DECOMPOSE_MAGIC_BOOK_RES, Queue::Lobby, NotBuiltYet<PID_DECOMPOSE_MAGIC_BOOK_RES>},
    {PID_CHALLENGE_BATTLE_ENTER_RES, Queue::Lobby, NotBuiltYet<PID_CHALLENGE_BATTLE_ENTER_RES>},
    {PID_CHALLENGE_BATTLE_RECORD_RES, Queue::Lobby, NotBuiltYet<PID_CHALLENGE_BATTLE_RECORD_RES>},
    {PID_CHALLENGE_BATTLE_RANK_RES, Queue::Lobby, NotBuiltYet<PID_CHALLENGE_BATTLE_RANK_RES>},
    {PID_CHALLENGE_BATTLE_EDIT_TEAM_RES, Queue::Lobby, NotBuiltYet<PID_CHALLENGE_BATTLE_EDIT_TEAM_RES>},
    {PID_CHALLENGE_BATTLE_EDIT_SCROLL_RES, Queue::Lobby, NotBuiltYet<PID_CHALLENGE_BATTLE_EDIT_SCROLL_RES>},
    {PID_CHALLENGE_BATTLE_REFRESH_LIST_RES, Queue::Lobby, NotBuiltYet<PID_CHALLENGE_BATTLE_REFRESH_LIST_RES>},
    {PID_DECOMPOSE_MAGIC_ITEM_RES, Queue::Lobby, NotBuiltYet<PID_DECOMPOSE_MAGIC_ITEM_RES>},
    {PID_LOTTERYEX_RES, Queue::Lobby, NotBuiltYet<PID_LOTTERYEX_RES>},
    {PID_GET_WEB_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_GET_WEB_AWARD_RES>},
    {PID_START_HERO_AWAKEN_TASK_RES, Queue::Lobby, NotBuiltYet<PID_START_HERO_AWAKEN_TASK_RES>},
    {PID_HERO_AWAKEN_END_RES, Queue::Lobby, NotBuiltYet<PID_HERO_AWAKEN_END_RES>},
    {PID_GET_NOVICE_REWARD_RES, Queue::Lobby, NotBuiltYet<PID_GET_NOVICE_REWARD_RES>},
    {PID_DEL_MAILEX_RES, Queue::Lobby, NotBuiltYet<PID_DEL_MAILEX_RES>},
    {PID_LOTTERY_SP_RES, Queue::Lobby, NotBuiltYet<PID_LOTTERY_SP_RES>},
    {PID_CHALLENGE_BATTLE_OPEN_TIME_RES, Queue::Lobby, NotBuiltYet<PID_CHALLENGE_BATTLE_OPEN_TIME_RES>},
    {PID_GET_ROOM_INFO_RET, Queue::Lobby, NotBuiltYet<PID_GET_ROOM_INFO_RET>},
    {PID_CREATE_ROOM_RET, Queue::Lobby, NotBuiltYet<PID_CREATE_ROOM_RET>},
    {PID_ROOM_ENTER_RET, Queue::Lobby, NotBuiltYet<PID_ROOM_ENTER_RET>},
    {PID_QUIT_ROOM_RET, Queue::Lobby, NotBuiltYet<PID_QUIT_ROOM_RET>},
    {PID_KICK_OUT_ROOM_RET, Queue::Lobby, NotBuiltYet<PID_KICK_OUT_ROOM_RET>},
    {PID_RANDOM_ENTER_ROOM_RET, Queue::Lobby, NotBuiltYet<PID_RANDOM_ENTER_ROOM_RET>},
    {PID_CHANGE_HERO_RET, Queue::Lobby, NotBuiltYet<PID_CHANGE_HERO_RET>},
    {PID_CHANGE_CARD_RET, Queue::Lobby, NotBuiltYet<PID_CHANGE_CARD_RET>},
    {PID_READY_ROOM_RET, Queue::Lobby, NotBuiltYet<PID_READY_ROOM_RET>},
    {PID_CANCEL_READY_ROOM_RET, Queue::Lobby, NotBuiltYet<PID_CANCEL_READY_ROOM_RET>},
    {PID_EDIT_BALANCEMATCH_RES, Queue::Lobby, NotBuiltYet<PID_EDIT_BALANCEMATCH_RES>},
    {PID_BALANCEMATCH_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_BALANCEMATCH_AWARD_RES>},
    {PID_TEAM_DETAILINFO_RES, Queue::Lobby, NotBuiltYet<PID_TEAM_DETAILINFO_RES>},
    {PID_REBACK_SIGN_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_REBACK_SIGN_AWARD_RES>},
    {PID_REBACK_QUESTIONNAIRE_RES, Queue::Lobby, NotBuiltYet<PID_REBACK_QUESTIONNAIRE_RES>},
    {PID_HERO_GACHA_RARITY_RES, Queue::Lobby, NotBuiltYet<PID_HERO_GACHA_RARITY_RES>},
    {PID_GASHAPONEX_RES, Queue::Lobby, NotBuiltYet<PID_GASHAPONEX_RES>},
    {PID_REBACK_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_REBACK_AWARD_RES>},
    {PID_REBACK_COUNT_AWARD_RES, Queue::Lobby, NotBuiltYet<PID_REBACK_COUNT_AWARD_RES>},
    {PID_LOTTERY_SKIN_RES, Queue::Lobby, NotBuiltYet<PID_LOTTERY_SKIN_RES>},
    {PID_BUY_RANK_GOODS_RES, Queue::Lobby, NotBuiltYet<PID_BUY_RANK_GOODS_RES>},
    {PID_WEAR_TITLE_RES, Queue::Lobby, NotBuiltYet<PID_WEAR_TITLE_RES>},
    {PID_PURITF_TITLE_RES, Queue::Lobby, NotBuiltYet<PID_PURITF_TITLE_RES>},
    {PID_SAVE_PURITF_RES, Queue::Lobby, NotBuiltYet<PID_SAVE_PURITF_RES>},
    {PID_BUY_MULTIPLE_STAMINA_RES, Queue::Lobby, NotBuiltYet<PID_BUY_MULTIPLE_STAMINA_RES>},
    {PID_RESET_MULTIPLE_TEAM_LEVEL_RES, Queue::Lobby, NotBuiltYet<PID_RESET_MULTIPLE_TEAM_LEVEL_RES>},
    {PID_EDIT_MULTIPLE_TEAM_TEAM_RES, Queue::Lobby, NotBuiltYet<PID_EDIT_MULTIPLE_TEAM_TEAM_RES>},
    {PID_NEW_MAIL_NTF, Queue::Lobby, NotBuiltYet<PID_NEW_MAIL_NTF>},
    {PID_SELECT_ARENA_HERO_NTF, Queue::Lobby, NotBuiltYet<PID_SELECT_ARENA_HERO_NTF>},
    {PID_SELECT_ARENA_SCROLL_NTF, Queue::Lobby, NotBuiltYet<PID_SELECT_ARENA_SCROLL_NTF>},
    Row<AccountAnswers::PlayerExpUpdateNotify>(PID_PLAYER_EXP_UPDATE_NTF, Queue::Lobby),
    {PID_RECHARGE_NTF, Queue::Lobby, NotBuiltYet<PID_RECHARGE_NTF>},
    Row<AccountAnswers::GmNotify>(PID_OPERATE_NTF, Queue::Lobby),
    {PID_ACTIVITY_INFO_NTF, Queue::Lobby, NotBuiltYet<PID_ACTIVITY_INFO_NTF>},
    Row<ResourceAnswers::ActivityStaminaUpNotify>(PID_ACTIVITY_STAMINA_UP_NTF, Queue::Lobby),
    {PID_HERO_SKIN_UNLOCK_NTF, Queue::Lobby, NotBuiltYet<PID_HERO_SKIN_UNLOCK_NTF>},
    {PID_ROOM_BASE_INFO_NTF, Queue::Lobby, NotBuiltYet<PID_ROOM_BASE_INFO_NTF>},
    {PID_KICK_OUT_ROOM_NTF, Queue::Lobby, NotBuiltYet<PID_KICK_OUT_ROOM_NTF>},
    {PID_UPDATE_BALANCEMATCH_NTF, Queue::Lobby, NotBuiltYet<PID_UPDATE_BALANCEMATCH_NTF>},
    {PID_UPDATE_TITLE_NTF, Queue::Lobby, NotBuiltYet<PID_UPDATE_TITLE_NTF>},
    {PID_UP_MULTIPLE_STAMINA_NTF, Queue::Lobby, NotBuiltYet<PID_UP_MULTIPLE_STAMINA_NTF>},
    {PID_UP_MULTIPLE_TEAM_INFO_NTF, Queue::Lobby, NotBuiltYet<PID_UP_MULTIPLE_TEAM_INFO_NTF>},
    {PID_BATTLESTART_NTF, Queue::Lobby, NotBuiltYet<PID_BATTLESTART_NTF>},
    Unheard<PID_COMPOSE_ITEM_RES>(),
    Unheard<PID_SPEEDUP_TIMER_RES>(),
    Unheard<PID_OPEN_TREASURE_RES>(),
    Unheard<PID_GET_TREASURE_RESULT_RES>(),
    Unheard<PID_GET_PLACE_UPGRADE_RESULT_RES>(),
    Unheard<PID_REPORT_PLAYER_RES>(),
    Unheard<PID_NEW_MAIN_TASK_NTF>(),

    {PID_INVITATION_FEEDBACK_RES, Queue::Social, NotBuiltYet<PID_INVITATION_FEEDBACK_RES>},
    {PID_REMOVE_FRIEND_RES, Queue::Social, NotBuiltYet<PID_REMOVE_FRIEND_RES>},
    {PID_FRIEND_APPLY_RES, Queue::Social, NotBuiltYet<PID_FRIEND_APPLY_RES>},
    {PID_INVITE_MATCH_RES, Queue::Social, NotBuiltYet<PID_INVITE_MATCH_RES>},
    {PID_FRIENDMATCH_FEEDBACK_RES, Queue::Social, NotBuiltYet<PID_FRIENDMATCH_FEEDBACK_RES>},
    {PID_SEARCH_PLAYER_RES, Queue::Social, NotBuiltYet<PID_SEARCH_PLAYER_RES>},
    {PID_GIVE_FRIEND_STAMINA_RES, Queue::Social, NotBuiltYet<PID_GIVE_FRIEND_STAMINA_RES>},
    {PID_TAKE_FRIEND_STAMINA_RES, Queue::Social, NotBuiltYet<PID_TAKE_FRIEND_STAMINA_RES>},
    {PID_GUILD_LIST_RES, Queue::Social, NotBuiltYet<PID_GUILD_LIST_RES>},
    {PID_GUILD_SEARCH_RES, Queue::Social, NotBuiltYet<PID_GUILD_SEARCH_RES>},
    {PID_GUILD_CREATE_RES, Queue::Social, NotBuiltYet<PID_GUILD_CREATE_RES>},
    {PID_GUILD_DISBAND_RES, Queue::Social, NotBuiltYet<PID_GUILD_DISBAND_RES>},
    {PID_GUILD_INFO_RES, Queue::Social, NotBuiltYet<PID_GUILD_INFO_RES>},
    {PID_GUILD_MEMBER_LIST_RES, Queue::Social, NotBuiltYet<PID_GUILD_MEMBER_LIST_RES>},
    {PID_GUILD_MOD_ANNOUNCE_RES, Queue::Social, NotBuiltYet<PID_GUILD_MOD_ANNOUNCE_RES>},
    {PID_GUILD_APPLY_LIST_RES, Queue::Social, NotBuiltYet<PID_GUILD_APPLY_LIST_RES>},
    {PID_GUILD_APPLY_RES, Queue::Social, NotBuiltYet<PID_GUILD_APPLY_RES>},
    {PID_GUILD_DEAL_APPLY_RES, Queue::Social, NotBuiltYet<PID_GUILD_DEAL_APPLY_RES>},
    {PID_GUILD_QUIT_RES, Queue::Social, NotBuiltYet<PID_GUILD_QUIT_RES>},
    {PID_GUILD_KICK_MEMBER_RES, Queue::Social, NotBuiltYet<PID_GUILD_KICK_MEMBER_RES>},
    {PID_GUILD_PROMOTE_AUTH_RES, Queue::Social, NotBuiltYet<PID_GUILD_PROMOTE_AUTH_RES>},
    {PID_GUILD_DEMOTE_AUTH_RES, Queue::Social, NotBuiltYet<PID_GUILD_DEMOTE_AUTH_RES>},
    {PID_GUILD_TRANSFER_CHIEF_RES, Queue::Social, NotBuiltYet<PID_GUILD_TRANSFER_CHIEF_RES>},
    {PID_GUILD_MOD_NAME_RES, Queue::Social, NotBuiltYet<PID_GUILD_MOD_NAME_RES>},
    {PID_GUILD_RECRUIT_RES, Queue::Social, NotBuiltYet<PID_GUILD_RECRUIT_RES>},
    {PID_GUILD_INVITE_LIST_RES, Queue::Social, NotBuiltYet<PID_GUILD_INVITE_LIST_RES>},
    {PID_GUILD_INVITE_RES, Queue::Social, NotBuiltYet<PID_GUILD_INVITE_RES>},
    {PID_GUILD_DEAL_INVITE_RES, Queue::Social, NotBuiltYet<PID_GUILD_DEAL_INVITE_RES>},
    {PID_GUILD_RECOMMEND_ROLE_RES, Queue::Social, NotBuiltYet<PID_GUILD_RECOMMEND_ROLE_RES>},
    {PID_GUILD_APPLY_SUPPLICATION_RES, Queue::Social, NotBuiltYet<PID_GUILD_APPLY_SUPPLICATION_RES>},
    {PID_GUILD_DONATE_PIECE_RES, Queue::Social, NotBuiltYet<PID_GUILD_DONATE_PIECE_RES>},
    {PID_GUILD_CHECK_SUPPLICATION_RES, Queue::Social, NotBuiltYet<PID_GUILD_CHECK_SUPPLICATION_RES>},
    {PID_GUILD_CHECK_SUPPLICATION_RECORD_RES, Queue::Social, NotBuiltYet<PID_GUILD_CHECK_SUPPLICATION_RECORD_RES>},
    {PID_RECOMMEND_FRIEND_RES, Queue::Social, NotBuiltYet<PID_RECOMMEND_FRIEND_RES>},
    {PID_REPORT_PLAYER_RES, Queue::Social, NotBuiltYet<PID_REPORT_PLAYER_RES>},
    {PID_INVITATION_ENTER_RET, Queue::Social, NotBuiltYet<PID_INVITATION_ENTER_RET>},
    {PID_GET_CHAT_RECORD_RES, Queue::Social, NotBuiltYet<PID_GET_CHAT_RECORD_RES>},
    {PID_OPEN_GUILD_BOSS_RES, Queue::Social, NotBuiltYet<PID_OPEN_GUILD_BOSS_RES>},
    {PID_GET_GUILD_BOSS_INFO_RES, Queue::Social, NotBuiltYet<PID_GET_GUILD_BOSS_INFO_RES>},
    {PID_GET_GUILD_USE_HERO_RES, Queue::Social, NotBuiltYet<PID_GET_GUILD_USE_HERO_RES>},
    {PID_GET_GUILD_BOSS_AWARD_RES, Queue::Social, NotBuiltYet<PID_GET_GUILD_BOSS_AWARD_RES>},
    {PID_GET_GUILD_BATTLE_RANK_RES, Queue::Social, NotBuiltYet<PID_GET_GUILD_BATTLE_RANK_RES>},
    {PID_CHAT_NTF, Queue::Social, NotBuiltYet<PID_CHAT_NTF>},
    {PID_FRIEND_INFO_NTF, Queue::Social, NotBuiltYet<PID_FRIEND_INFO_NTF>},
    {PID_NEW_INVITATION_NTF, Queue::Social, NotBuiltYet<PID_NEW_INVITATION_NTF>},
    {PID_NEW_FRIEND_NTF, Queue::Social, NotBuiltYet<PID_NEW_FRIEND_NTF>},
    {PID_FRIENDINFO_UPDATE_NTF, Queue::Social, NotBuiltYet<PID_FRIENDINFO_UPDATE_NTF>},
    {PID_MATCH_INVITATION_NTF, Queue::Social, NotBuiltYet<PID_MATCH_INVITATION_NTF>},
    {PID_FRIENDMATCH_START_NTF, Queue::Social, NotBuiltYet<PID_FRIENDMATCH_START_NTF>},
    {PID_FRIENDMATCH_CANCEL_NTF, Queue::Social, NotBuiltYet<PID_FRIENDMATCH_CANCEL_NTF>},
    Row<ChatAnswers::NoticeNotify>(PID_NOTICE_NTF, Queue::Social),
    {PID_GUILD_MEMBER_CHANGE_NTF, Queue::Social, NotBuiltYet<PID_GUILD_MEMBER_CHANGE_NTF>},
    {PID_GUILD_ID_NTF, Queue::Social, NotBuiltYet<PID_GUILD_ID_NTF>},
    {PID_ROLE_BRIEF_LIST_NTF, Queue::Social, NotBuiltYet<PID_ROLE_BRIEF_LIST_NTF>},
    {PID_GUILD_GET_ALL_PIECE_NTF, Queue::Social, NotBuiltYet<PID_GUILD_GET_ALL_PIECE_NTF>},
    {PID_INVITATION_ENTER_NTF, Queue::Social, NotBuiltYet<PID_INVITATION_ENTER_NTF>},
};

}  // namespace

std::span<const Route> AllRoutes() { return kRoutes; }

const Route* FindRoute(PacketId id, bool is_social) {
  static const auto index = [] {
    std::unordered_map<int, const Route*> index[2];
    for (const Route& route : kRoutes) index[route.queue == Queue::Social][route.id] = &route;
    return std::array{std::move(index[0]), std::move(index[1])};
  }();
  auto place = index[is_social].find(id);
  return place == index[is_social].end() ? nullptr : place->second;
}
