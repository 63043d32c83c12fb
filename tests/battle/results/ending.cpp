/*
 * Brings a running battle to its result screen, reads what the page shows and leaves for the
 * lobby. The battle ends either through the server's referee or through a message of the test's
 * own, sent after the server has dropped its battle. Both ways wait until a page is shown and the
 * click area is active, which Leave relies on because it pushes that area.
 */
#include "battle/results/ending.h"

#include "boot/loading/ui_loading_scene_singleton.h"
#include "lobby/ui_lobby_event.h"
#include "ui/items/item_cell.h"

testing::AssertionResult Ending::End(const std::string& outcome) {
  servers.Type("end_battle " + outcome);
  return AwaitResult();
}

testing::AssertionResult Ending::EndWith(const std::string& fields) {
  servers.Do("account.battle = nil");
  Send("BattleEndNotify", fields);
  return AwaitResult();
}

testing::AssertionResult Ending::AwaitResult() {
  const bool may_leave = Reach([] {
    SkipBattleStory();
    return CanvasBattleResult::ShownPage() && Screen().mScreenClick->IsActive();
  });
  return may_leave ? testing::AssertionSuccess() : testing::AssertionFailure() << "no way out\n" << Complaints();
}

bool Ending::ReachLobby() {
  return Reach([] { return !UI_LobbyEvent::IsNull() && !UILoadingSceneSingleton::Instance()->IsLoading(); }) &&
         Settle();
}

testing::AssertionResult Ending::Leave() {
  if (testing::AssertionResult pushed = Push("mScreenClick"); !pushed) return pushed;
  return ReachLobby() ? testing::AssertionSuccess() : testing::AssertionFailure() << "no lobby\n" << Complaints();
}

int Ending::PageNumber() {
  const auto& pages = Screen().battleResulType;
  // Finds the current page by its address. A page that is not in the list gives the size of the
  // list, one past the last valid number.
  return int(std::ranges::find_if(pages, [](auto& page) { return page.get() == &Page(); }) - pages.begin());
}

std::string Ending::Cells() {
  std::string shown;
  for (const auto& cell : Page().mItemList)
    if (cell->object()->IsActive())
      shown += (shown.empty() ? "" : " ") + std::to_string(cell->m_uiItemId) + "x" + cell->m_TextCount->text() +
               (cell->objExtraDrop->IsActive() ? "+" : "");
  return shown;
}
