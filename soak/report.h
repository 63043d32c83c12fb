// The steps of a run and the faults that it found.
#pragma once

#include <deque>
#include <set>

#include "engine/list.h"

class Report {
 public:
  struct Fault {
    std::string text, steps;
  };
  static constexpr size_t kStepsKept = 8;

  void BeginStep(std::string description);
  void AddToStep(std::string_view remark);
  int step() const { return m_step; }
  const std::string& LastStep() const { return m_last; }  // without its number and remarks
  // The last steps, one a line.
  std::string Steps(size_t count = kStepsKept) const;

  // Faults that differ only in their digits are recorded once.
  void Add(std::string text, std::string steps);
  void Add(std::string text) { Add(std::move(text), Steps()); }
  // One fault for a whole list of things, such as missing files, with the steps of the first.
  void AddToList(const std::string& heading, const std::string& entry, std::string steps);
  const List<Fault>& faults() const { return m_faults; }
  int found() const { return m_found; }  // faults with their repetitions
  std::string FaultsAsText() const;

  List<std::string> ignored;  // faults that contain one of these are dropped
  std::function<void(const std::string& line)> on_step_end;

 private:
  bool IsNews(const std::string& text);

  int m_step = 0, m_found = 0;
  std::string m_last;
  std::deque<std::string> m_steps;
  List<Fault> m_faults;
  std::set<std::string> m_known;
};

std::string WithoutDigits(std::string text);
// On one line, and cut to that many characters.
std::string Abridged(std::string_view text, size_t characters);
