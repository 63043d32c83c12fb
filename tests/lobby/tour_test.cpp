// What no feature may forget: a screen that is asked for is in front, an open one shows the player's state as it is
// now, and nobody's state outlives his login. None of these tests names a feature, so a new one is held to them as it
// comes.
#include <regex>

#include "account/account_data.h"
#include "account/gains.h"
#include "engine/format.h"
#include "engine/members.h"
#include "features/growth/bag/bag_mgr.h"
#include "features/tasks/task_mgr.h"
#include "lobby/quiet_lobby.h"
#include "lobby/ui_lobby_event.h"
#include "tables/items.h"

namespace {

struct Tour : QuietLobby {
  using Way = std::function<void()>;
  // The lobby's buttons, and the jumps of tasks and items.
  static std::map<std::string, Way> Ways() {
    std::map<std::string, Way> ways;
    for (const MemberInfo& member : FindClass("UI_LobbyEvent")->members()) {
      const std::string name = member.name;
      const bool is_button = member.signature && member.signature->arguments == 0 && name.ends_with("Click");
      if (is_button && name != "OnDrawingClick" && name.find("Change") == name.npos)
        ways[name] = [name] { Call(*UI_LobbyEvent::Instance(), name); };
    }
    for (uint32_t jump = 1; jump <= 18; ++jump)
      ways["jump " + std::to_string(jump)] = [jump] { TaskMgr::Instance()->JumptoOther(jump, 1, 0); };
    return ways;
  }
  void Go(const Way& way) {
    way();
    world.Run(1);
    Settle();
  }
  void GoHome() {
    LoadingCanvasMgr::Instance()->DestroyAllPanel();
    world.Run(0.5f);
  }

  static std::string NewestScreen() {
    std::string newest;
    for (const auto& screen : LoadingCanvasMgr::Instance()->LoadCanvasList)
      if (screen) newest = screen->name();
    return newest;
  }
  static bool TakesPresses(const std::string& screen) {
    return std::ranges::any_of(Reachable(), [&](const Target& target) {
      const Object* above = target.object.get();
      while (above && above->name() != screen) above = above->parent();
      return above != nullptr;
    });
  }
  // All that the screens show, by the texts' paths. Clocks run on, so they are left out.
  std::map<std::string, std::string> Texts() const {
    static const std::regex clock("[0-9]+:[0-9]+");
    std::map<std::string, std::string> texts;
    for (const Object* root : world.roots())
      if (root != UI_LobbyEvent::Instance()->object())
        for (Text* text : root->AllBelow<Text>(false))
          if (Shows(*text) && !std::regex_search(text->text(), clock))
            texts[text->object()->Path() + std::to_string(text->object()->SiblingIndex())] = text->text();
    return texts;
  }
  // Opens each screen, lets something happen, and compares it with a new one.
  void ExpectToFollow(const Way& happen) {
    for (const auto& [name, way] : Ways()) {
      SCOPED_TRACE(name);
      Go(way);
      Go(happen);
      const auto shown = Texts();
      GoHome();
      Go(way);
      for (const auto& [path, text] : Texts()) {
        auto old = shown.find(path);
        EXPECT_EQ(old == shown.end() ? text : old->second, text) << path;
      }
      GoHome();
    }
  }
};

TEST_F(Tour, AScreenThatIsAskedForIsInFront) {
  for (const auto& [name, way] : Ways()) {
    Go(way);
    const std::string asked = NewestScreen();
    if (!asked.empty() && TakesPresses(asked)) {
      Go([&] {
        asked == "CanvasBag(Clone)" ? TaskMgr::Instance()->ShowPanel(eTaskType::Daily) : BagMgr::Instance()->Show();
      });
      Go(way);
      EXPECT_TRUE(TakesPresses(asked)) << name << " leaves " << asked << " below";
    }
    GoHome();
  }
}

TEST_F(Tour, AnOpenScreenFollowsEveryAmount) {
  ExpectToFollow([] {
    auto items = New<Protocol::OperateItem>();
    items->opType = Protocol::Create;
    for (const auto& held : Player().Items) {
      items->items.push_back(New<Protocol::DBItemInfo>());
      items->items.back()->itemId = held->itemId;
      items->items.back()->itemNum = 3;
    }
    Gains().Gold(111).Diamond(222).Dust(333).Currency(Protocol::Type_Ticket, 444).Add(items).Apply();
  });
}

TEST_F(Tour, AnOpenScreenFollowsANewLogin) {
  ExpectToFollow([this] {
    servers.Do(R"(cut() quietly(function() give { gold = 1000, diamond = 100, dust = 10, ticket = 5 } end)
                  for _, item in ipairs(account.items) do item.itemNum = item.itemNum + 1 end)");
    ASSERT_TRUE(ReachVisible<MessageBoxUnit>() && Push("m_GoConfirm"));
    world.Run(3);
  });
}

// Marks each number and text of the managers that outlive a login, and looks who still bears the mark.
TEST_F(Tour, NobodysStateOutlivesHisLogin) {
  const char* const kMayStay[] = {
      "GlobalData",   "GUIDMgr",           "BattleRecordMgr", "UI_ItemReceiveMgr",
      "GetItemPanel", "UI_CommonRulePanel"};  // the connection, paths, counters and the popup's last page
  const char* const kManagers[] = {"Player", "Currencies", "Growth", "Social", "TeamSelect", "Results", "Items"};
  const std::string mark = "7771";
  const auto each_field = [&](const auto& visit) {
    for (const char* name : kManagers)
      for (Component* manager : world.Find(name) ? world.Find(name)->components() : std::span<Component* const>())
        if (const ClassInfo* info = ClassOf(*manager);
            !info->IsOfPlatform() && !std::ranges::count(kMayStay, std::string(info->name())))
          for (const MemberInfo& member : info->members())
            if (member.field && member.field->event_values < 0 && !member.field->element && !member.field->accepts) {
              void* field = static_cast<char*>(dynamic_cast<void*>(manager)) + member.offset;
              const Value value = member.field->read(field);
              if (value.Get<int64_t>() || value.Get<std::string>())
                visit(Format("{0}.{1}", info->name(), member.name), member, field);
            }
  };
  each_field([&](const std::string&, const MemberInfo& member, void* field) { member.field->write(field, mark); });
  ASSERT_TRUE(LogInAgain("developer"));
  each_field([&](const std::string& name, const MemberInfo& member, void* field) {
    EXPECT_NE(member.field->read(field).ToText(), mark) << name;
  });
}

}  // namespace
