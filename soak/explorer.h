// Decides what the visitor does next. It learns which choices each choice leads to, and walks along that map to the one
// that promises most: untried ones first, near ones before far ones, and the hundredth cell of a list last.
#pragma once

#include <deque>
#include <random>
#include <set>

#include "engine/list.h"

// Something that can be done in this moment.
struct Option {
  std::string kind;      // shared by all that run the same code, such as the cells of a list
  std::string instance;  // tells it from the others of its kind
  bool goes_back = false;
  bool is_minor = false;      // repeated seldom
  bool is_off_focus = false;  // used only when little else is left, or on the way
};

class Explorer {
 public:
  explicit Explorer(std::mt19937& chance) : m_chance(chance) {}

  // Records where the last choice has led, and returns the index of the next. The list must not be empty.
  size_t Choose(const List<Option>& options, bool is_home);

  // What became of the last choice.
  void NoteRequest(const std::string& name);
  void Avoid();          // the last choice signed out or led into a dead end
  void ForgetOutcome();  // something else interfered, so the next options don't show where it leads
  void NoteRefusal();    // the same choice may lead on the next time

  // Until it next gets there, it looks for the way home instead of for something new.
  void HeadHome();
  void StopHeadingHome() { m_heads_home = false; }
  bool IsHeadingHome() const { return m_heads_home; }
  // How many choices on this way home have passed since the last one that showed something new.
  int StepsLost() const { return m_steps_lost; }

  size_t KindsSeen() const { return m_kinds.size(); }
  size_t KindsTried() const;

 private:
  struct Kind {
    bool is_tried = false, is_avoided = false;
    int barren = 0;  // uses since one last revealed a new kind or request
  };
  struct Place;
  struct Node {
    Kind* kind;
    int number;
    bool goes_back, is_minor, is_off_focus, sends = false;
    int uses = 0, uses_homeward = 0;
    float luck = 0;  // breaks ties; drawn anew after each use
    Place* leads_to = nullptr;
  };
  struct Place {
    List<Node*> nodes;
    bool is_home = false;
    int search = 0;  // the last one that came through
  };

  Place& Learn(const List<Option>& options, bool is_home, List<Node*>& nodes);
  float Cost(const Node& node) const;
  Node& FirstStepOfBestWay(Place& start);
  static bool IsSameScreen(const Place& a, const Place& b);
  Node* WayOnFromPick(const Place& here);  // or null
  void Use(Node& node);
  float Luck();

  std::mt19937& m_chance;
  std::unordered_map<std::string, Kind> m_kinds;
  std::unordered_map<std::string, Node> m_nodes;
  std::map<std::vector<int>, Place> m_places;  // by the numbers of their nodes
  std::set<std::string> m_requests;
  std::string m_branch;  // the choice by which it last left home
  Node* m_last = nullptr;
  const Place* m_here = nullptr;
  bool m_learns = true;
  Node* m_goal = nullptr;
  int m_patience = 0;  // steps left to reach the goal
  int m_searches = 0;
  bool m_heads_home = false;
  int m_steps_lost = 0;
};
