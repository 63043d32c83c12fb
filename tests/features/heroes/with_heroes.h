// What the tests of the hero screens derive from.
#pragma once

#include "account/account_data.h"
#include "engine/button.h"
#include "engine/format.h"
#include "features/heroes/detail/detail_canvas.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/teams/hero_dragging.h"
#include "features/teams/package_canvas.h"
#include "features/teams/package_mgr.h"
#include "playing.h"
#include "ui/icons/hero_icon_show.h"

// Heroes of the account "player"; he doesn't own the last two.
inline constexpr uint32_t kMira = 1001, kTorben = 1002, kIsolde = 1003, kCassian = 1004, kNyx = 1005, kGarrick = 1011,
                          kKestrel = 1013, kLiora = 1012, kSerra = 1009;

struct WithHeroes : Playing {
  static UI_DetailPanel& Details() { return *UI_DetailPanel::Instance(); }
  static UI_DetailCanvas& Parts() { return *Details().rootCanvas.operator->(); }
  static uint32_t Fragments(uint32_t hero) { return Player().GetHeroFragmentCount(hero); }

  // `preparation` runs on the server before the login.
  void Begin(const std::string& preparation = "") {
    servers.Do(preparation);
    ASSERT_TRUE(EnterLobby());
    SkipLessons();
  }

  // Clicks the hero in the list of the team editor, which it opens if need be.
  testing::AssertionResult Pick(uint32_t hero) {
    if (Details().rootCanvas) Details().OnCloseClick();
    if (!PackageMgr::Instance()->packageCanvas) Push("Heroes");
    Settle();
    for (int32_t page : {0, 1}) {
      PackageMgr::Instance()->SetCurPage(page);
      PackageMgr::Instance()->FillHeroPanel();
      for (auto& icon : PackageMgr::Instance()->packageCanvas->heroIconList)
        if (icon->IsActiveAndEnabled() && icon->heroIconShow->m_uiHeroID == hero) return Push(*icon->object());
    }
    return testing::AssertionFailure() << "the list lacks the hero " << hero;
  }

  // A figure with which the referee would field the hero now.
  int Fielded(uint32_t hero, const char* figure) {
    return std::stoi(Command(Format("require('battle.fighters').of_hero(hero_of({0}), account).{1}", hero, figure)));
  }

  void TearDown() override {
    if (HasFatalFailure()) return;
    EXPECT_TRUE(MatchesFreshLogin());
    EXPECT_EQ(Complaints(), "");
  }
};
