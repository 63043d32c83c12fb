// Stands in for the managers of features that aren't built yet, and keeps what they were asked.
//
//   FakeFeatures features{"InviteMgr", "InviteMgr.rootCanvas"};
//   features.answers["InviteMgr.CheckHaveNew"] = true;
//   ...
//   EXPECT_EQ(features.Take(), "InviteMgr.Show(true)");
#pragma once

#include "features/feature.h"

class FakeFeatures {
 public:
  FakeFeatures(std::initializer_list<const char*> names) {
    for (const char* name : names) Add(name);
  }
  ~FakeFeatures() { Feature::StandIns().clear(); }

  void Add(const std::string& name) {
    Feature{name};  // throws for a manager that is built
    Feature::StandIns()[name] = [this, name](std::string_view member, const Values& values) {
      std::string asked = name + "." + std::string(member), given;
      if (auto answer = answers.find(asked); answer != answers.end()) return answer->second;
      for (const Value& value : values) given += (given.empty() ? "" : ", ") + Describe(value);
      m_calls += (m_calls.empty() ? "" : " ") + asked + "(" + given + ")";
      return Value();
    };
  }
  // The calls since the last time, but for those that have an answer.
  std::string Take() { return std::exchange(m_calls, {}); }

  std::map<std::string, Value> answers;

 private:
  // Lists by their length; of records only that there is one.
  static std::string Describe(const Value& value) {
    if (auto* list = value.Get<std::shared_ptr<Values>>()) return "[" + std::to_string((*list)->size()) + "]";
    return value.Get<Ref<Record>>() || value.Get<Pointer>() ? "record" : value.ToText();
  }

  std::string m_calls;
};
