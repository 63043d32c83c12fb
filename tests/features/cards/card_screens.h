// What the tests of the scroll screen share: a player who has seen its lesson, and the hand that edits a deck.
#pragma once

#include "account/account_data.h"

#include "features/cards/card_cell.h"
#include "features/cards/deck_rows.h"
#include "features/cards/scroll_canvas.h"
#include "features/cards/scroll_mgr.h"
#include "playing.h"
#include "ui/widgets/gray_control.h"

struct CardScreens : Playing {
  // `script` changes the account before the login; own(id, count) sets the copies of a card.
  void Enter(const std::string& script = "") {
    servers.Do(R"(local function own(id, count)
                    remove(account.scolls, "scrollId", id)
                    if count > 0 then table.insert(account.scolls, { scrollId = id, scrollNum = count }) end
                  end )" +
               script);
    ASSERT_TRUE(EnterLobby());
    SkipLessons();
  }

  static UI_ScrollMgr& Editor() { return *UI_ScrollMgr::Instance(); }
  static UI_ScrollCanvas& Parts() { return *Editor().rootCanvas.operator->(); }
  static int32_t DeckCount() { return Editor().localScrollData.GetTotalCount(); }

  // Turns to the page that has the card.
  static UI_ScrollShow& Cell(uint32_t id) {
    const CardEntries& cards = Editor().currentScrolls;
    const size_t place = std::ranges::find(cards, id, &Protocol::DBScrollInfo::scrollId) - cards.begin();
    if (place == cards.size()) throw Error("the grid lacks the card " + std::to_string(id));
    Editor().currentPage = int32_t(place / Parts()._scrollShowList.size());
    Editor().UpdateScrollCardPanel(false);
    Frame();
    return *Parts()._scrollShowList[place % Parts()._scrollShowList.size()];
  }
  static UI_ScrollButton* Row(uint32_t id, bool grey = false) {
    for (auto& row : Parts()._scrollButtonList)
      if (row->mScrollId == id && row->grayControl->isGray == grey) return row;
    return nullptr;
  }
  void DragIn(uint32_t id) {
    Drag(*Cell(id).object(), *Parts().scrollEvent->scrollBtnListPanel);
    world.Run(0.5f);
  }
};
