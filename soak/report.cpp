/*
 * Keeps the latest steps and the faults of a run. Add and AddToList both ask IsNews first, which
 * drops ignored faults, counts the others and lets a repeated one through only once.
 */
#include "soak/report.h"

#include "engine/format.h"
#include "engine/text.h"

// Serves as the key for comparing: "slot 3 is empty" and "slot 12 is empty" become equal, while
// the recorded fault keeps its digits.
std::string WithoutDigits(std::string text) {
  std::erase_if(text, [](char c) { return c >= '0' && c <= '9'; });
  return text;
}

std::string Abridged(std::string_view text, size_t characters) {
  // Counts whole characters, not bytes. Control characters such as line breaks become spaces, and
  // "abcdef" cut to 4 gives "abcd...".
  std::string start;
  while (!text.empty() && characters-- > 0) AppendCharacter(start, std::max(TakeCharacter(text), U' '));
  return text.empty() ? start : start + "...";
}

void Report::BeginStep(std::string description) {
  // Handed out only now because AddToStep may extend a step until the next begins.
  if (on_step_end && !m_steps.empty()) on_step_end(m_steps.back());
  m_steps.push_back(Format("{0}. {1}", ++m_step, description));
  m_last = std::move(description);
  if (m_steps.size() > kStepsKept) m_steps.pop_front();
}

void Report::AddToStep(std::string_view remark) {
  if (!m_steps.empty() && !m_steps.back().ends_with(remark)) m_steps.back() += remark;
}

std::string Report::Steps(size_t count) const {
  std::string lines;
  // The smaller of the two keeps the unsigned difference from wrapping: 8 steps and a count of 1
  // start at 7.
  for (size_t i = m_steps.size() - std::min(count, m_steps.size()); i < m_steps.size(); ++i)
    lines += "    " + Abridged(m_steps[i], 220) + "\n";
  return lines;
}

bool Report::IsNews(const std::string& text) {
  if (std::ranges::any_of(ignored, [&](auto& part) { return text.find(part) != text.npos; })) return false;
  ++m_found;
  return m_known.insert(WithoutDigits(text)).second;
}

void Report::Add(std::string text, std::string steps) {
  if (IsNews(text)) m_faults.push_back({std::move(text), std::move(steps)});
}

void Report::AddToList(const std::string& heading, const std::string& entry, std::string steps) {
  if (!IsNews(heading + entry)) return;
  // The heading finds the list again, so it must be worded the same each time.
  const auto list = std::ranges::find_if(m_faults, [&](const Fault& fault) { return fault.text.starts_with(heading); });
  if (list == m_faults.end()) return m_faults.push_back({heading + entry, std::move(steps)});
  list->text += ", " + entry;
}

std::string Report::FaultsAsText() const {
  std::string text;
  for (const Fault& fault : m_faults) text += "FAULT: " + fault.text + "\n" + fault.steps;
  return text;
}
