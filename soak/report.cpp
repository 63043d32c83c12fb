#include "soak/report.h"

#include "engine/format.h"
#include "engine/text.h"

std::string WithoutDigits(std::string text) {
  std::erase_if(text, [](char c) { return c >= '0' && c <= '9'; });
  return text;
}

std::string Abridged(std::string_view text, size_t characters) {
  std::string start;
  while (!text.empty() && characters-- > 0) AppendCharacter(start, std::max(TakeCharacter(text), U' '));
  return text.empty() ? start : start + "...";
}

void Report::BeginStep(std::string description) {
  if (on_step_end && !m_steps.empty()) on_step_end(m_steps.back());
  m_steps.push_back(Format("{0}. {1}", ++m_step, description));
  if (m_steps.size() > kStepsKept) m_steps.pop_front();
}

void Report::AddToStep(std::string_view remark) {
  if (!m_steps.empty() && !m_steps.back().ends_with(remark)) m_steps.back() += remark;
}

std::string Report::Steps(size_t count) const {
  std::string lines;
  for (size_t i = m_steps.size() - std::min(count, m_steps.size()); i < m_steps.size(); ++i)
    lines += "    " + Abridged(m_steps[i], 220) + "\n";
  return lines;
}

void Report::Add(std::string text, std::string steps) {
  if (m_known.insert(WithoutDigits(text)).second) m_faults.push_back({std::move(text), std::move(steps)});
}

std::string Report::FaultsAsText() const {
  std::string text;
  for (const Fault& fault : m_faults) text += "FAULT: " + fault.text + "\n" + fault.steps;
  return text;
}
