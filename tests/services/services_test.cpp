/*
 * Records what the game tells its outside services and compares the calls, written out as text,
 * with the expected ones. Nearly all checks go through Told, which empties the record of one
 * service, runs an action and returns what that service received meanwhile. The events of
 * DataAnalysisHelper reach analytics only after a start, so the tests that expect them call
 * StartServices or ThirdMgr's Init first, while TalkingDataMgr and AdBrixMgr are also called
 * directly without one. Answers travel the other way through m_told, which plays a message from
 * the service back into the game.
 */
#include <gtest/gtest.h>

#include "account/account_data.h"
#include "account/global_data.h"
#include "boot/launcher_host.h"
#include "engine/preferences.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "foundation/prompts.h"
#include "log_catcher.h"
#include "net/protocol/role.h"
#include "services/ad_brix_mgr.h"
#include "services/data_analysis_helper.h"
#include "services/third_mgr.h"
#include "tables/levels.h"
#include "tables/load_sequence.h"
#include "tables/recharge.h"
#include "tables/table_texts.h"
#include "ui/hint_mgr.h"

namespace {

using Calls = std::deque<std::string>;

struct ServicesTest : testing::Test {
  // The deep link test compares logged text, so logging is switched on for the whole fixture.
  ServicesTest() { DebugOutput::m_isShowLog = true; }
  // What the service heard of it.
  template <class Action>
  Calls Told(Action action, Outside kind = Outside::Analytics) {
    // Calls left over from the preparation or from an earlier action are dropped here; otherwise
    // they would be counted as caused by this action.
    ServiceOf(kind).TakeCalls();
    action();
    return ServiceOf(kind).TakeCalls();
  }
  LogCatcher log;
  World world;
};

TEST_F(ServicesTest, NothingIsToldBeforeTheStartOrWhileSwitchedOff) {
  auto event = [] { DataAnalysisHelper::GoldPurchaseEvent(300, "speedup"); };
  EXPECT_EQ(Told(event), Calls{});
  // A start while analytics is switched off tells nothing and doesn't use up the one start of a
  // run: the next one, with analytics back on, is still told.
  LauncherHost::Current().UseAnalytics(false);
  EXPECT_EQ(Told([] { LauncherHost::Current().StartServices(); }), Calls{});
  LauncherHost::Current().UseAnalytics(true);
  EXPECT_EQ(Told([] { LauncherHost::Current().StartServices(); }), Calls{"Start(, )"});
  EXPECT_EQ(Told([] { LauncherHost::Current().StartServices(); }), Calls{}) << "once a run";
  EXPECT_EQ(Told(event), Calls{"OnEvent(coin, 300=speedup)"});
  // The switch also works after the start: the same event that was told a moment ago is now held
  // back.
  LauncherHost::Current().UseAnalytics(false);
  EXPECT_EQ(Told(event), Calls{});
}

TEST_F(ServicesTest, FirstStepsAreToldOnceAndForward) {
  // The returned action copies the initializer_list but not its numbers, which live only until the
  // end of the full expression that calls steps. It must therefore run inside that expression, as
  // it does within Told, and can't be kept in a variable for later.
  auto steps = [](std::initializer_list<int> steps) {
    return [steps] {
      for (int step : steps) DataAnalysisHelper::LoginStepEvent(step);
    };
  };
  EXPECT_EQ(Told(steps({1})), Calls{}) << "the service hasn't started";
  ThirdMgr::Instance()->Init();
  // Three of the eight steps are told: 1, 5 and 18, each higher than the ones before it. The 0,
  // the second 1 and the steps back to 3, 4 and 17 bring no event.
  EXPECT_EQ(Told(steps({0, 1, 1, 5, 3, 4, 18, 17})),
            (Calls{"OnEvent(CloseBulletin)", "OnEvent(Battle1)", "OnEvent(Battle6)"}));
  // With the counter back at 0, step 1 would be a step forward again, so its silence below can't
  // come from comparing it with the last step.
  DataAnalysisHelper::curLoginStep = 0;
  EXPECT_EQ(Told([] { LauncherHost::Current().EndAnalytics(); }), Calls{"OnEnd()"});
  EXPECT_EQ(Told(steps({1})), Calls{}) << "they belong to the first run";
  EXPECT_TRUE(Preferences().Has("DataAnaly_Login"));
}

TEST_F(ServicesTest, EventsPairTheirParameters) {
  struct Case {
    List<std::string> parameters;
    const char* told;
  };
  // Parameters are taken two by two as key and value, and a last one without a partner is dropped:
  // 12, a, 13, b, 14 gives 12=a and 13=b, and a single 12 gives an event without parameters.
  for (const Case& expected :
       {Case{{}, "OnEvent(e)"}, {{"12"}, "OnEvent(e)"}, {{"12", "a", "13", "b", "14"}, "OnEvent(e, 12=a, 13=b)"}})
    EXPECT_EQ(Told([&] { TalkingDataMgr::OnEvent("e", expected.parameters); }), Calls{expected.told});
}

TEST_F(ServicesTest, GoldIsToldInBuckets) {
  ThirdMgr::Instance()->Init();
  // Buckets are 10000 wide and include their upper end, so 10000 still belongs to the first and
  // 10001 opens the second. Only the first begins at 0 instead of one above a multiple. For
  // 1234567, 123 full buckets lie below it, which gives 1230001 to 1240000. The key of the
  // parameter is a single space.
  for (auto [gold, bucket] : std::map<uint32_t, std::string>{{0, "0`10000"},
                                                             {10000, "0`10000"},
                                                             {10001, "10001`20000"},
                                                             {20000, "10001`20000"},
                                                             {20001, "20001`30000"},
                                                             {1234567, "1230001`1240000"}})
    EXPECT_EQ(Told([gold = gold] { DataAnalysisHelper::GoldChallengEvent(gold); }),
              Calls{"OnEvent(coinget,  =" + bucket + ")"});
}

TEST_F(ServicesTest, LevelsTellWhatTheirKindOfBattleCosts) {
  // Lists that a case leaves out stay empty, which means that the call must tell nothing.
  struct Case {
    const char* type;
    Calls battle, sweep, activity, extra;
  };
  const Calls stamina = {"OnEvent(stamina, 6=Gate)"}, sweep = {"OnEvent(stamina, 6=Gate_S)"},
              activity = {"OnEvent(actstamina, 6=nomlevel)"};
  const Case cases[] = {{"0", stamina, sweep},
                        {"101"},
                        {"104", stamina},
                        {"105", stamina, {}, {}, {"OnEvent(extradrop)"}},
                        {"106"},
                        {"107", stamina},
                        {"111", {}, {}, activity},
                        {"999", {}, {}, activity}};
  std::vector<ChangedCells> rows;
  // The type serves as ID and as BattleType at once, so the id handed to the helper also picks the
  // kind of battle. The kind 999 stands for one the helper doesn't know, which is told like 111,
  // as an activity.
  for (const Case& row : cases)
    rows.push_back({{"ID", row.type}, {"BattleType", row.type}, {"Name", "\"Gate\""}, {"Stamina", "6"}});
  TableTexts texts{{"LevelInfo.json", RowsLike("LevelInfo", rows)}};
  LevelStaticDataSingleton::Instance()->Load();
  ThirdMgr::Instance()->Init();
  for (const Case& expected : cases) {
    SCOPED_TRACE(expected.type);
    auto id = uint32_t(std::stoul(expected.type));
    EXPECT_EQ(Told([&] { DataAnalysisHelper::StaminaUseEvent(id, false); }), expected.battle);
    EXPECT_EQ(Told([&] { DataAnalysisHelper::StaminaUseEvent(id, true); }), expected.sweep);
    EXPECT_EQ(Told([&] { DataAnalysisHelper::ActStaminaUseEvent(id); }), expected.activity);
    EXPECT_EQ(Told([&] { DataAnalysisHelper::FetterChallengEvent(id, true); }), expected.extra);
    EXPECT_EQ(Told([&] { DataAnalysisHelper::FetterChallengEvent(id, false); }), Calls{});
  }
  // Failing is told by the name of the level even for kind 106, whose stamina isn't told at all.
  EXPECT_EQ(Told([] { DataAnalysisHelper::FailLevel(106, "3"); }), Calls{"OnFailed(Gate, 3)"});
  EXPECT_EQ(Told([] { DataAnalysisHelper::StartLevel(5); }), Calls{}) << "an unknown level";
}

TEST_F(ServicesTest, ALoginNamesThePlayer) {
  // Login takes platform and role from these components, so both have to be filled before it is
  // called.
  Object* managers = Object::Make("managers");
  managers->Add<GlobalData>()->m_uiPlatform = Protocol::Platform_FireBase;
  // The reference is bound to the member itself, so the lines below fill the record that the
  // account holds.
  auto& role = managers->Add<AccountData>()->RoleInfo = New<Protocol::DBRoleInfo>();
  role->roleId = 77;
  role->name = "Robin";
  role->level = 4;
  ThirdMgr::Instance()->Init();
  EXPECT_EQ(Told(DataAnalysisHelper::Login),
            (Calls{"SetAccount(77)", "SetAccountType(0)", "SetAccountName(Robin)", "SetLevel(4)"}));
  // SetAccount tells the account first and its type last, hence back().
  for (auto [platform, type] : std::map<Protocol::PlatformType, std::string>{
           {Protocol::Platform_Mix, "1"}, {Protocol::Platform_Vivo, "11"}, {Protocol::Platform_Vestrin, "15"}})
    EXPECT_EQ(Told([platform = platform] { TalkingDataMgr::SetAccount("7", platform); }).back(),
              "SetAccountType(" + type + ")");
}

TEST_F(ServicesTest, AttributionHearsOfMilestones) {
  auto told = [this](auto action) { return Told(action, Outside::Attribution); };
  EXPECT_EQ(told(AdBrixMgr::CreatePlayer), Calls{}) << "without its object";
  Object* object = Object::Make("Attribution");
  object->Add<AdBrixMgr>();
  EXPECT_EQ(told(AdBrixMgr::CreatePlayer), Calls{"Event(create_character_complete)"});
  EXPECT_EQ(told([] { AdBrixMgr::Purchase("77", "60"); }), Calls{"Event(purchase_60)"});
  // Being told isn't a matter of passing a threshold: 6 and 100 stay quiet although 5 is told
  // before them and 7 and 101 after them.
  for (uint32_t level : {1, 3, 4, 6, 100}) EXPECT_EQ(told([&] { AdBrixMgr::ReachLevel(level); }), Calls{}) << level;
  for (uint32_t level : {5, 7, 101})
    EXPECT_EQ(told([&] { AdBrixMgr::ReachLevel(level); }), Calls{"Event(level_" + std::to_string(level) + ")"});

  log.Take();
  ServiceOf(Outside::Attribution).m_told("Deeplink", "game://gift");
  EXPECT_TRUE(log.Take().ends_with("AdBrixMgr : HandleDidReceiveDeeplink game://gift\n"));
  Destroy(object);
  // The step lets the destruction take effect. The log is emptied after it, so only an object that
  // still listens could write to it when the second link arrives.
  world.Step(0);
  log.Take();
  ServiceOf(Outside::Attribution).m_told("Deeplink", "game://gift");
  EXPECT_EQ(log.Take(), "");
}

TEST_F(ServicesTest, PaymentsAreToldOnceTheyAreMade) {
  Object* managers = Object::Make("managers");
  managers->Add<AccountData>()->RoleInfo = New<Protocol::DBRoleInfo>();
  managers->Add<AdBrixMgr>();
  struct : Prompts {
    void ShowHint(const std::string& text) override { hint = text; }
    std::string hint;
  } prompts;
  prompts.Install();
  std::string& hint = prompts.hint;
  // The language table is needed for the text of the hint, the credit table for a pack that can be
  // paid for.
  LoadTable("LangStaticDataSingleton");
  LoadTable("CreditStaticDataSingleton");
  auto pack = CreditStaticDataSingleton::Instance()->GetRechargeList()[0];
  auto id = std::to_string(pack->m_uiID);
  // Entering the lobby twice must not make the game listen twice, or the one payment below would
  // be told as two purchases.
  for (int lobby = 0; lobby < 2; ++lobby) ThirdMgr::Instance()->Init_IAP();

  EXPECT_EQ(Told([&] { ThirdMgr::Instance()->IAP_Pay(id); }, Outside::Payment), Calls{"Pay(" + id + ")"});
  EXPECT_EQ(hint, LanguageText("PaymentNotAvailable"));
  // The purchase is told when the service reports it as paid, and it carries the price of the
  // pack, not its id.
  EXPECT_EQ(Told([&] { ServiceOf(Outside::Payment).m_told("Paid", id); }, Outside::Attribution),
            Calls{"Event(purchase_" + std::to_string(pack->m_uiPrice) + ")"});
}

// The record is bounded: of 1000 calls the oldest are dropped and the newest, with 999, stays.
TEST_F(ServicesTest, OnlyTheLastCallsAreKept) {
  Calls calls = Told([] {
    for (uint32_t i = 0; i < 1000; ++i) TalkingDataMgr::OnUse("item", int32_t(i));
  });
  EXPECT_EQ(calls.size(), OutsideService::kKeptCalls);
  EXPECT_EQ(calls.back(), "OnUse(item, 999)");
}

}  // namespace
