// What the practice server refuses, asked past the screens' own checks.
#include "dispatch/requests/deck_requests.h"
#include "features/cards/card_screens.h"

namespace {

using DeckRulesTest = CardScreens;

// The requests are sent directly, because the screens would not let a player make them. A refusal
// must leave both sides as they were, which the comparison with a fresh login at the end confirms.
TEST_F(DeckRulesTest, TheServerRefusesWhatBreaksARule) {
  Enter("own(3001, 2) own(3040, 1) own(3003, 1) own(37, 2)");
  auto team = [](uint32_t position, List<uint32_t> heroes, uint32_t deck = 1) {
    auto info = New<Protocol::DBTeamInfo>();
    info->heros = heroes;
    info->scrollSetIndex = deck;
    DeckRequests::SendOpTeamInfoReq(Protocol::Update, position, info);
  };
  // The first deck with these in the place of its last four cards.
  auto deck = [](List<uint32_t> last) {
    // Keeps 14 of the 18 cards, so four more make a full deck and three leave it one short.
    List<uint32_t> ids = FlattenCards(PlayerDecks()[0]->scrolls);
    ids.resize(14);
    ids.insert(ids.end(), last.begin(), last.end());
    auto info = New<Protocol::DBScrollSetInfo>();
    info->scrolls = GroupCards(ids);
    DeckRequests::SendScrollSetInfo(Protocol::Create, info, 0);
  };
  // Among the decks, the first is short, the second has three versions of one card, and the third
  // has two copies of 3003 where one is owned. The deletion aims at the only deck.
  const std::function<void()> requests[] = {
      [&] { team(5, {1001, 0, 0, 0}); },       [&] { team(0, {1001, 0, 0}); },
      [&] { team(0, {0, 0, 1001, 0}); },       [&] { team(0, {1001, 1001, 0, 0}); },
      [&] { team(0, {1015, 0, 0, 0}); },       [&] { team(0, {1001, 0, 0, 0}, 9); },
      [&] { deck({3001, 3001, 3003}); },       [&] { deck({3001, 3001, 3040, 3003}); },
      [&] { deck({3001, 3001, 3003, 3003}); }, [&] { DeckRequests::SendScrollSetInfo(Protocol::Delete, nullptr, 1); },
  };
  for (const auto& request : requests) {
    // Each refusal opens a box that has to be closed before the next request.
    request();
    EXPECT_TRUE(Push("m_GoConfirm")) << "request " << &request - requests;
  }
  DeckRequests::DisenchantScrolls(37);
  Settle();
  EXPECT_EQ(HintText(), "This card is in a deck.");
  EXPECT_TRUE(MatchesFreshLogin());
}

}  // namespace
