/*
 * Compares the player's state with a fresh login's and keeps, for each differing field, the step
 * in which the difference was first noticed. Compare has to run before Age and ReportDifferences,
 * which work on what it left in m_differences.
 */
#include "soak/state_watch.h"

#include "engine/format.h"
#include "practice/state_check.h"

void StateWatch::Compare() {
  std::map<std::string, Difference> present;
  for (const std::string& line : DifferencesFromFreshLogin(m_server)) {
    const std::string path = line.substr(0, line.find(':'));
    const Difference* known = Find(m_differences, path);
    // A known path keeps its first step, its line and its reported mark. One that is missing this
    // time is dropped, and begins anew if it returns.
    present.emplace(path, known ? *known : Difference{m_report.step(), line, m_report.Steps()});
  }
  m_differences = std::move(present);
}

std::optional<int> StateWatch::Age() const {
  std::optional<int> age;
  for (const auto& [path, difference] : m_differences)
    if (!difference.is_reported) age = std::max(age.value_or(0), m_report.step() - difference.step);
  return age;
}

// Those that began in one step are one fault.
void StateWatch::ReportDifferences() {
  constexpr size_t kMostLines = 5;
  std::map<int, List<const Difference*>> by_step;
  // The mark is set while collecting, so a later call passes these over.
  for (auto& [path, difference] : m_differences)
    if (!std::exchange(difference.is_reported, true)) by_step[difference.step].push_back(&difference);
  for (const auto& [step, differences] : by_step) {
    std::string text = Format("since step {0} the state differs from a fresh login's", step);
    for (size_t i = 0; i < std::min(differences.size(), kMostLines); ++i) text += "\n  " + differences[i]->line;
    if (differences.size() > kMostLines) text += Format("\n  and {0} more", differences.size() - kMostLines);
    m_report.Add(text, differences[0]->steps);
  }
}
