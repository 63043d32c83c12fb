#include "soak/explorer.h"

namespace {

// Costs are measured in steps: the visitor walks so many further to avoid them.
constexpr float kCostOfUse = 8, kCostOfUseThatSends = 3, kCostOfMinorUse = 50;
constexpr float kCostOfBarren = 3, kCostOffFocus = 60, kCostOfAvoided = 200;
constexpr float kMostLuck = 3;
// Some screens want several choices in a row (pick the heroes, then start), which only chance finds.
constexpr uint32_t kPercentAtRandom = 20, kPercentAfterPick = 25;
// One back button may serve several pages, so that the map misleads. After so many steps homewards, most are simply
// a way back.
constexpr int kStepsByTheMap = 100;

}  // namespace

float Explorer::Luck() { return float(m_chance() % 1000) / 1000 * kMostLuck; }

Explorer::Place& Explorer::Learn(const List<Option>& options, bool is_home, List<Node*>& nodes) {
  if (is_home) m_branch.clear();
  const size_t kinds_before = m_kinds.size();
  std::vector<int> numbers;
  for (const Option& option : options) {
    // A screen that several features share behaves differently in each, and its way back leads elsewhere.
    const Node fresh{&m_kinds[option.kind], int(m_nodes.size()), option.goes_back, option.is_minor,
                     option.is_off_focus};
    auto [entry, is_new] = m_nodes.try_emplace(m_branch + '\n' + option.kind + '\n' + option.instance, fresh);
    if (is_new) entry->second.luck = Luck();
    nodes.push_back(&entry->second);
    numbers.push_back(entry->second.number);
  }
  Place& place = m_places.try_emplace(std::move(numbers), Place{nodes, is_home}).first->second;
  if (m_last && m_learns) m_last->leads_to = &place;
  if (m_kinds.size() > kinds_before) {
    m_steps_lost = 0;
    if (m_last) m_last->kind->barren = 0;
  }
  return place;
}

float Explorer::Cost(const Node& node) const {
  const float always = node.luck + (node.kind->is_avoided ? kCostOfAvoided : 0);
  const float barren = kCostOfBarren * std::sqrt(float(node.kind->barren));
  if (m_heads_home) {
    const bool leads_home = node.leads_to && node.leads_to->is_home;
    const float doubt = leads_home ? 0 : node.goes_back ? 6 : 12 + std::min(barren, kCostOfUse);
    return always + doubt + kCostOfUse * float(node.uses_homeward);
  }
  const float each_use = node.is_minor ? kCostOfMinorUse : node.sends ? kCostOfUseThatSends : kCostOfUse;
  return always + barren + each_use * float(node.uses) + (node.is_off_focus ? kCostOffFocus : 0);
}

// Breadth first, for as long as the way alone is cheaper than the best goal so far.
Explorer::Node& Explorer::FirstStepOfBestWay(Place& start) {
  struct Way {
    Place* place;
    Node* first;
    int length;
  };
  Way best{};
  Node* goal = nullptr;
  float least = std::numeric_limits<float>::infinity();
  start.search = ++m_searches;
  for (std::deque<Way> ways{{&start, nullptr, 0}}; !ways.empty() && float(ways[0].length) < least; ways.pop_front())
    for (const Way way = ways[0]; Node * node : way.place->nodes) {
      const Way onward{node->leads_to, way.first ? way.first : node, way.length + 1};
      if (const float cost = float(way.length) + Cost(*node); cost < least) {
        least = cost;
        best = onward;
        goal = node;
      }
      if (!onward.place || onward.place->search == m_searches || node->kind->is_avoided) continue;
      onward.place->search = m_searches;
      ways.push_back(onward);
    }

  // The map may be out of date; a goal that can't be reached counts as tried.
  if (std::exchange(m_goal, goal) != goal) m_patience = 2 * best.length + 4;
  if (--m_patience < 0) {
    ++(m_heads_home ? goal->uses_homeward : goal->uses);
    m_goal = nullptr;
  }
  return *best.first;
}

void Explorer::Use(Node& node) {
  ++node.uses;
  ++node.kind->barren;
  node.kind->is_tried = true;
  node.luck = Luck();
  if (m_heads_home) {
    ++node.uses_homeward;
    ++m_steps_lost;
  }
  if (&node == m_goal) m_goal = nullptr;
  m_last = &node;
  m_learns = true;
}

// Whether the two share most of their controls.
bool Explorer::IsSameScreen(const Place& a, const Place& b) {
  const auto shared = std::ranges::count_if(a.nodes, [&](Node* node) { return std::ranges::count(b.nodes, node) > 0; });
  return 2 * size_t(shared) > std::max(a.nodes.size(), b.nodes.size());
}

// One button, such as "Use", may serve all that can be picked beside it, so its own uses say little. Those that stand
// on many screens are the most worn.
Explorer::Node* Explorer::WayOnFromPick(const Place& here) {
  if (!m_here || !IsSameScreen(*m_here, here) || m_chance() % 100 >= kPercentAfterPick) return nullptr;
  Node* best = nullptr;
  for (Node* node : here.nodes) {
    const bool leads_on = node != m_last && node->leads_to && !node->goes_back && !node->is_minor &&
                          !node->kind->is_avoided && !IsSameScreen(here, *node->leads_to);
    if (leads_on && (!best || node->kind->barren < best->kind->barren)) best = node;
  }
  return best;
}

size_t Explorer::Choose(const List<Option>& options, bool is_home) {
  List<Node*> nodes;
  Place& place = Learn(options, is_home, nodes);
  if (is_home) m_heads_home = false;

  Node* next = nodes[m_chance() % nodes.size()];
  const bool is_worth_it =
      !is_home && !next->goes_back && !next->is_minor && !next->is_off_focus && !next->kind->is_avoided;
  if (m_heads_home || !is_worth_it || m_chance() % 100 >= kPercentAtRandom) next = &FirstStepOfBestWay(place);
  if (!is_home && !m_heads_home)
    if (Node* way = WayOnFromPick(place)) next = way;
  const auto back = std::ranges::find_if(nodes, [](const Node* node) { return node->goes_back; });
  const Place* previous = std::exchange(m_here, &place);
  if (m_heads_home && m_steps_lost > kStepsByTheMap && back != nodes.end() && m_chance() % 4 != 0) {
    // "Leave the room?" leads home only by the answer that doesn't undo the last step.
    const bool undoes = (*back)->leads_to && (*back)->leads_to == previous;
    next = undoes ? nodes[m_chance() % nodes.size()] : *back;
  }
  Use(*next);
  const size_t index = size_t(std::ranges::find(nodes, next) - nodes.begin());
  if (is_home) m_branch = options[index].kind;
  return index;
}

void Explorer::NoteRequest(const std::string& name) {
  if (!m_last) return;
  m_last->sends = true;
  if (m_requests.insert(name).second) m_last->kind->barren = 0;
}

void Explorer::Avoid() {
  if (m_last && m_learns) m_last->kind->is_avoided = true;
  ForgetOutcome();
}

void Explorer::ForgetOutcome() { m_learns = false; }

void Explorer::NoteRefusal() {
  if (m_last && m_learns && m_last->uses_homeward > 0) --m_last->uses_homeward;
  ForgetOutcome();
}

void Explorer::HeadHome() {
  if (std::exchange(m_heads_home, true)) return;
  m_steps_lost = 0;
  for (auto& [key, node] : m_nodes) node.uses_homeward = 0;
}

size_t Explorer::KindsTried() const {
  return size_t(std::ranges::count_if(m_kinds, [](auto& entry) { return entry.second.is_tried; }));
}
