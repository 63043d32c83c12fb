// Scaffolding: a call to a manager that isn't built yet, written down where it will be needed.
//
//   Feature("InviteMgr").Open("Show", true);                 // tells the player that there are no invitations yet
//   SetShown(dot, Feature("InviteMgr").Is("CheckHaveNew"));  // false
//   Feature("InviteMgr").Part("rootCanvas").Call("Refresh");  // does nothing
//
// It never reaches a real class; only a test's fake can answer (tests/fake_features.h). Built managers are called
// directly, and naming one that isn't in unbuilt_managers.cpp throws.
#pragma once

#include <map>
#include <set>

#include "engine/value.h"

class Feature {
 public:
  explicit Feature(std::string_view manager);

  // Whether the manager exists.
  explicit operator bool() const;
  // What one of its fields points at: its screen, or a part of that.
  Feature Part(std::string_view field) const;
  Value Get(std::string_view field) const;
  template <class T>
  void Set(std::string_view field, const T& value) const {
    Call(field, value);
  }

  // Returns an empty value if the manager is absent. Pass values of its enumerations by name.
  template <class... Arguments>
  Value Call(std::string_view operation, const Arguments&... arguments) const {
    return Run(operation, {Convert<std::decay_t<const Arguments>>::To(arguments)...});
  }
  template <class... Arguments>
  bool Is(std::string_view operation, const Arguments&... arguments) const {
    return Holds(Call(operation, arguments...));
  }
  // For what the player asked to see. If the manager is absent, shows a hint and returns false.
  template <class... Arguments>
  bool Open(std::string_view operation, const Arguments&... arguments) const {
    if (!IsThereWithTip()) return false;
    Call(operation, arguments...);
    return true;
  }
  bool IsThereWithTip() const;

  // Convert what Get and Call return; an empty value is false and 0.
  static bool Holds(const Value& answer);
  static int64_t Number(const Value& answer);

  // Answers in the place of a manager ("InviteMgr") or of a part ("TutorialMgr.rootCanvas"). It gets the member's
  // name with the arguments, or with the new value of a field.
  using StandIn = std::function<Value(std::string_view member, const Values& values)>;
  static std::map<std::string, StandIn, std::less<>>& StandIns();
  static const std::set<std::string, std::less<>>& Unbuilt();

 private:
  Value Run(std::string_view member, const Values& arguments) const;

  std::string m_name;
};
