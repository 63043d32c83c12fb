/*
 * Finds texts on an open screen that didn't follow a change of the account or a lost connection.
 * Compare opens the screen by replaying the recorded presses, lets one happening occur and reads
 * the texts, then signs in and opens the same screen again to read what it ought to show. A text
 * counts as stale if it differs from the fresh one and the fresh one is new since before. A third
 * opening drops what varies by itself. Every opening uses the same seed, so chance can't cause a
 * difference.
 */
#include "soak/display_watch.h"

#include "dispatch/requests/resource_requests.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/random.h"
#include "engine/text.h"
#include "features/shop/shop_canvas.h"
#include "features/shop/shop_mgr.h"
#include "net/protocol/item.h"
#include "practice/scripted_player.h"
#include "practice/server.h"
#include "soak/exceptions.h"
#include "soak/visitor.h"

namespace {

constexpr size_t kMostPresses = 6;

void LoseLine(PracticeServer& server) {
  constexpr float kLongestReconnect = 30;
  server.Do("cut()");
  // Two seconds pass before the first question whether the player is online, and after 30 the wait
  // is given up.
  for (float waited = 0; waited < kLongestReconnect && (waited < 2 || server.Type("online()") != "true"); ++waited) {
    Pass(1);
    ScriptedPlayer::ConfirmBox();
  }
}

// Each leaves the screen open on which the player stands.
struct Happening {
  const char* name;
  void (*happen)(PracticeServer& server);
};
const Happening kHappenings[] = {
    {"goods that came unasked",
     [](PracticeServer& server) {
       server.Do(
           "local more = {} for _, item in ipairs(account.items) do more[item.itemId] = 3 end "
           "give({ items = more }):notify()");
     }},
    {"a purchase of gold", [](PracticeServer&) { ResourceRequests::BuyResourcesReq(Protocol::Gold_Type); }},
    {"a purchase in the shop that lay over it",
     [](PracticeServer& server) {
       // A shop that is already open may be the very screen under watch, and closing it at the end
       // would take it away.
       if (!ShopMgr::Instance() || ShopMgr::Instance()->rootCanvas) return;
       ShopMgr::Instance()->ShowTab(eShopToggleType::Exchange);
       Pass(2);
       server.Type("recharge 3");
       Pass(2);
       ShopMgr::Instance()->Show(false);
     }},
    {"a lost line", LoseLine},
    {"an answer that was lost with the line",
     [](PracticeServer& server) {
       // Changes the numbers on the server without notifying the client, which can learn of them
       // only after the line is back.
       server.Do(
           "quietly(function() give({ gold = 1111, diamond = 222, dust = 333, ticket = 44 }) end) "
           "for _, item in ipairs(account.items) do item.itemNum = item.itemNum + 2 end");
       LoseLine(server);
     }},
};

using TextsByPlace = DisplayWatch::TextsByPlace;

std::string ScreenIn(const std::string& place) { return place.substr(0, place.find('/')); }

bool Has(const TextsByPlace& texts, const std::string& screen) {
  const auto first = texts.lower_bound(screen);
  return first != texts.end() && ScreenIn(first->first) == screen;
}

std::string At(const std::string& place, const TextsByPlace& texts) {
  const auto found = texts.find(place);
  return found == texts.end() ? "" : found->second;
}

// Empty and hidden texts are left out, and At reads a missing place as "". A text that vanished
// and one that was emptied therefore compare alike.
TextsByPlace ReadTexts() {
  TextsByPlace shown;
  for (const Object* root : World::Current().roots())
    for (const Text* text : root->AllBelow<Text>(false))
      if (!text->text().empty() && Shows(*text)) shown[PlaceOf(*text->object())] = WordsOf(*text->object());
  return shown;
}

// The places that should have followed what happened.
std::set<std::string> StalePlaces(const TextsByPlace& before, const TextsByPlace& after, const TextsByPlace& anew) {
  std::set<std::string> places;
  for (const TextsByPlace* texts : {&after, &anew})
    for (const auto& [place, text] : *texts) places.insert(place);
  std::erase_if(places, [&](const std::string& place) {
    // If gold reads "100" before and after but "1211" anew, the place stays in the set. If it
    // reads "100" before and anew, it is dropped, whatever stood there in between.
    const std::string shown = At(place, after), fresh = At(place, anew);
    const std::string screen = ScreenIn(place);
    if (!Has(after, screen) || !Has(anew, screen) || MayOpenOnAnotherPage(screen)) return true;
    // Where the text of before is back, it had only moved away.
    return shown == fresh || At(place, before) == fresh || MayDiffer(shown, fresh);
  });
  return places;
}

// The next sign-in may claim something on its way, and then all screens show more.
std::string Possessions(PracticeServer& server) {
  return server.Type(
      "local all = { account.role.gold, account.role.diamond, account.role.dust, account.role.ticket, "
      "account.role.level } for _, item in ipairs(account.items) do all[#all + 1] = item.itemId .. 'x' .. item.itemNum "
      "end "
      "return table.concat(all, ' ')");
}

}  // namespace

// An empty way means the lobby itself, which isn't compared. More than six presses would have to
// be repeated up to three times.
bool DisplayWatch::KnowsWay() const { return !m_is_lost && !m_way.empty() && m_way.size() <= kMostPresses; }

// Signs in again, so that nothing is left of the last visit, and goes the same way, on which chance draws the same.
// Nothing when that leads elsewhere.
std::optional<TextsByPlace> DisplayWatch::OpenAnew(const Way& way, uint32_t chance) {
  if (!m_visitor.SignInAnew()) return {};
  // Client and server draw from separate generators, so both are seeded, and only after the
  // sign-in, which may draw numbers of its own.
  SeedRandom(chance);
  m_visitor.server().Do(Format("chance:seed({0})", chance));
  for (const Option& step : way) {
    const List<Choice>& choices = m_visitor.choices();
    const auto next = std::ranges::find_if(choices, [&](const Choice& choice) {
      return choice.option.kind == step.kind && choice.option.instance == step.instance;
    });
    if (next == choices.end()) {
      m_visitor.report().AddToStep(Format(" [no way on by \"{0}\"]", step.kind));
      return {};
    }
    // Press gets a copy, because `choices` refers to the visitor's own list, which may be replaced
    // while the press is carried out.
    m_visitor.Press(Choice(*next));
  }
  Pass(2);
  return ReadTexts();
}

void DisplayWatch::Compare(uint32_t chance) {
  ++m_tried;
  // The way is copied, so that presses noted during the replay can't change the list being walked.
  // Afterwards the old way no longer leads to where the player stands.
  Compare(Way(m_way), chance);
  LoseWay();
}

void DisplayWatch::Compare(const Way& way, uint32_t chance) {
  // The first visit may have changed something for good.
  const std::optional<TextsByPlace> before = OpenAnew(way, chance);
  if (!before) return;
  const Happening& happening = kHappenings[chance % std::size(kHappenings)];
  m_visitor.report().BeginStep(happening.name);
  m_visitor.Excuse();
  happening.happen(m_visitor.server());
  Pass(2);
  const TextsByPlace after = ReadTexts();
  // Kept from this moment, so that a report shows the steps up to the happening and not those of
  // the later openings.
  const std::string steps = m_visitor.report().Steps();
  const std::string possessions = Possessions(m_visitor.server());

  const std::optional<TextsByPlace> anew = OpenAnew(way, chance);
  // With other possessions the two screens rightly show different figures, so the pair isn't
  // compared and Summary counts it as not found again.
  if (!anew || Possessions(m_visitor.server()) != possessions) return;
  ++m_compared;
  std::set<std::string> places = StalePlaces(*before, after, *anew);
  if (places.empty()) return;
  const std::optional<TextsByPlace> again = OpenAnew(way, chance);  // what differs by itself is another each time
  if (!again) return;
  std::string lines;
  for (const std::string& place : places) {
    const std::string fresh = At(place, *anew);
    // The order matters: an unsteady place is skipped before it enters m_reported, so it can still
    // be reported later. Without digits, "cell2" and "cell3" of a list are one place and give one
    // line in the whole run.
    if (At(place, *again) != fresh || !m_reported.insert(WithoutDigits(place)).second) continue;
    lines += Format("\n  \"{0}\" instead of \"{1}\": {2}", Abridged(At(place, after), 40), Abridged(fresh, 40), place);
  }
  if (!lines.empty()) m_visitor.report().Add(Format("stale texts after {0}{1}", happening.name, lines), steps);
}

std::string DisplayWatch::Summary() const {
  return Format("{0} screens compared with new ones, {1} not found again.\n", m_compared, m_tried - m_compared);
}
