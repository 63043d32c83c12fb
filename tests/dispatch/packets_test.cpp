// What arrives, handed to the whole program while a player is in it.
#include "net/protocol/packets.h"
#include "account/account_data.h"
#include "dispatch/message_handler.h"
#include "dispatch/requests/login_requests.h"
#include "engine/text.h"
#include "fake_features.h"
#include "net/above.h"
#include "net/protocol/schema.h"
#include "playing.h"
#include "ui/waiting_res_mgr.h"

using namespace Protocol;
using enum MessageHandler::eState;

namespace {

struct Notices : Playing {};

// Every number is `number`, every text a word, and every list has one entry.
Ref<Message> Filled(const MessageInfo& info, int number, int depth = 0) {
  Ref<Message> message(info.make());
  for (const FieldInfo& field : info.fields.first(info.own_fields)) {
    if (field.kind == Kind::Message && depth == 3) continue;
    auto fill = [&]<class T>(T& value) {
      if constexpr (std::is_arithmetic_v<T>)
        value = T(number);
      else if constexpr (std::is_same_v<T, Ref<Message>>)
        value = Filled(*field.message, number, depth + 1);
      else
        value = T("word");
    };
    Visit(*message, field, [&]<class T>(T& value) {
      if constexpr (std::is_base_of_v<std::string, T> || !requires { value.size(); }) {
        fill(value);
      } else {
        typename T::value_type entry{};
        fill(entry);
        value.push_back(entry);
      }
    });
  }
  return message;
}

std::string Describe(const Value& value) {
  if (auto* record = value.Get<Ref<Record>>()) {
    if (auto* message = dynamic_cast<const Message*>(record->get())) return Print(*message);
    std::string bits;
    if (auto* flags = dynamic_cast<const FlagSet*>(record->get()))
      for (size_t i = 0; i < flags->Length(); ++i) bits += flags->Get(i) ? '1' : '0';
    return bits;
  }
  if (!value.Get<std::shared_ptr<Values>>()) return value.IsNothing() ? "" : value.ToText();
  std::string entries;
  for (const Value& entry : value.ToList()) entries += Describe(entry) + ",";
  return entries;
}

// The fields of the player's state, by name.
std::map<std::string, std::string> State() {
  std::map<std::string, std::string> state;
  for (const MemberInfo& member : FindClass("AccountData")->members())
    if (member.field) state[member.name] = Describe(Feature("AccountData").Get(member.name));
  return state;
}

// What each packet may change when it is empty or refuses. All others change nothing.
const std::map<PacketId, std::string> kMayChange = {
    {PID_CHANGE_NAME_RES, "RoleInfo"},
    {PID_RANK_STAR_UPDATE_NTF, "RoleInfo"},
    {PID_STAMINA_UPDATE_NTF, "RoleInfo"},
    {PID_UPDATE_DAILYBATTLEINFO_NTF, "RoleInfo"},
    {PID_IDENTIFYINFOEX_NTF, "RoleInfo"},
    {PID_PLAYER_EXP_UPDATE_NTF, "RoleInfo maxStamina"},
    {PID_STATISTICS_UPDATE_NTF, "statistics"},
    {PID_MILL_INFO_RES, "gardenInfo"},
    {PID_EQUIP_COMPOSE_INFO_RES, "equipItem"},
    {PID_LEADERBOARD_RES, "rankPlayers"},
    {PID_HERO_FS_UPDATE_NTF, "Heros"},
    {PID_CONFIG_HERO_SKILL_RES, "Heros"},
    {PID_OPERATE_NTF, "Heros Items items Consumes Scrolls scrollNewIndexList"},
    {PID_ACTIVITY_STAMINA_UP_NTF, "curActivityCoin nextActivityTime"},
    {PID_ROLEINFO_PART_NTF, "RoleInfo"},
};

struct EveryPacket : Playing, testing::WithParamInterface<int> {
  MessageHandler::eState state = MessageHandler::eState(GetParam());
};

TEST_P(EveryPacket, ChangesOnlyWhatItIsMeantTo) {
  ASSERT_TRUE(EnterLobby());
  AboveNet().is_scene_loading = [] { return false; };  // some answers lead to another scene
  MessageHandler& handler = *MessageHandler::Instance();
  const EnumerationInfo& ids = Protocol::Describe(PacketId());
  for (const auto& [number, name] : std::span(ids.values, ids.count)) {
    const auto id = PacketId(number);
    if (id == PID_BATTLE_MESSAGE || id == PID_SOCIAL_MESSAGE) continue;  // the others come in them
    const FieldInfo* field = FindPacket(id).field;
    // These begin a new state; refused, they may not.
    const bool renews = id == PID_LOGINRES || id == PID_CREATE_ROLE_RES;
    for (bool filled : {false, true}) {
      if (filled ? !field : renews) continue;
      const auto before = State();
      handler.SetState(state);
      handler.OnMsg(Wrap(id, !field ? nullptr : filled ? Filled(*field->message, 1) : Ref(field->message->make())));
      handler.Update();
      const Route* route = FindRoute(id, false);
      const bool has_turn = route && (route->queue == Queue::Global || state == Lobby);
      const List<std::string> allowed = Split(has_turn && kMayChange.contains(id) ? kMayChange.at(id) : "", " ");
      for (const auto& [member, value] : State())
        EXPECT_TRUE(value == before.at(member) || std::ranges::count(allowed, member)) << name << " changed " << member;
      EXPECT_TRUE(handler.IsInState(state) || id == PID_RECONNECT_BATTLE_RES) << name;
      EXPECT_TRUE(handler.globalMsgList.empty()) << name;
      EXPECT_EQ(log.Take().find("the packet brings no"), std::string::npos) << name << " has another message's handler";
      handler.lobbyMsgList.clear();
      handler.socialMsgList.clear();
    }
  }
  world.Run(1);
}
INSTANTIATE_TEST_SUITE_P(InState, EveryPacket, testing::Range(int(Login), int(Battle) + 1));

TEST_F(Notices, FeaturesHearOfWhatConcernsThem) {
  ASSERT_TRUE(EnterLobby());
  struct Case {
    const char* sent;
    std::initializer_list<const char*> there;
    const char* calls;
  };
  const char* const kSkinDrawn =
      "'StatisticsUpdateNotify', {st = {type = rows('LotterySkinInfo')[1].Index1, value = 1}}";
  const Case cases[] = {
      {"'StatisticsUpdateNotify', {st = {type = 175, value = 1}}",
       {"OperationActivityMgr", "NewPlayerCostHintMgr", "NewcomerActivityMgr", "BuyDiamondMgr"},
       "NewPlayerCostHintMgr.SetHitVisible() OperationActivityMgr.CheckClose()"},
      {"'StatisticsUpdateNotify', {st = {type = 177, value = 1}}",
       {"NewPlayerCostHintMgr", "NewcomerActivityMgr", "BuyDiamondMgr", "BuyDiamondMgr.rootCanvas"},
       "NewcomerActivityMgr.RefreshCanvas() BuyDiamondMgr.Refresh(false)"},
      {kSkinDrawn, {"ShopSummonMgr", "ShopSummonMgr.rootCanvas"}, "ShopSummonMgr.SummonGetAwardRes(false)"},
      {kSkinDrawn, {"ShopSummonMgr", "ShopMgr", "ShopMgr.rootCanvas"}, ""},
      {"'LeaderboardRes', {type = 1}", {"LeadBoardMgr", "BalanceGameMgr"}, "LeadBoardMgr.Show(true, 1)"},
      {"'LeaderboardRes', {type = 2}", {"LeadBoardMgr", "BalanceGameMgr"}, "BalanceGameMgr.OnLeadBoardRes(record)"},
      {"'UseReviveCoinRes'", {"InfiniteBattleLogicStatic"}, ""},
      {"'UseReviveCoinRes'",
       {"InfiniteBattleLogicStatic", "MsgProcess_ReviveNtf"},
       "MsgProcess_ReviveNtf.OnUseReviveCoinRes(record) InfiniteBattleLogicStatic.DestoryPanel(CountDown)"},
      {"'PlayerExpUpdateNotify', {isLevelUp = true, currentLevel = 11}",
       {"BattleResultMgr", "SummonerLevelUp", "SweepNewMgr"},
       "BattleResultMgr.ExpUpdateNotify(record) SummonerLevelUp.Init() SweepNewMgr.RefreshPlayerExpSlider()"},
  };
  for (const Case& expected : cases) {
    FakeFeatures features(expected.there);
    servers.Do(std::string("send(") + expected.sent + ")");
    world.Run(0.2f);
    EXPECT_EQ(features.Take(), expected.calls) << expected.sent;
  }
  EXPECT_EQ(AccountData::Instance()->RoleInfo->level, 11u);
}

TEST_F(Notices, TheStateOfGardenAndSmithyEndsTheWaitForIt) {
  ASSERT_TRUE(EnterLobby());
  for (auto ask : {LoginRequests::SendGardenInfoReq, LoginRequests::SendSmithInfoReq}) {
    ask();
    ASSERT_TRUE(WaitingResMgr::Instance()->IsShow());
    EXPECT_TRUE(Reach([] { return !WaitingResMgr::Instance()->IsShow(); }, 2));
  }
}

TEST_F(Notices, EmptySkillSlotsAreFilledByTheServer) {
  servers.Do(
      "local skills = {} for i = 1, 5 do skills[i] = {skillIndex = i, proficientLv = 1} end "
      "account.heros = {{heroId = account.heros[1].heroId, skillData = {skills = skills}}}");
  ASSERT_TRUE(EnterLobby());
  EXPECT_NE(AccountData::Instance()->Heros[0]->skillData->slot4SkillIndex, 0u);
}

}  // namespace
