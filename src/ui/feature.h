// The manager of a feature, for those who stand below it and know it by name alone:
//
//   Feature("ShopMgr").Open("Show", true);                  // without a shop the player is told so
//   SetShown(dot, Feature("ShopMgr").Is("CheckHaveGift"));  // an absent manager means no
//   Feature("TaskMgr").Part("rootCanvas").Call("Refresh");  // only while that screen is open
//
// Operations and fields are those of its MEMBERS, so a feature is wired by being there. Values of its enumerations go
// by name. A manager that is there and lacks the member is a fault, and throws.
#pragma once

#include <map>

#include "engine/value.h"

class Feature {
 public:
  explicit Feature(std::string_view manager);

  explicit operator bool() const;
  // What one of its fields points at: its screen, a part of that.
  Feature Part(std::string_view field) const;
  Value Get(std::string_view field) const;
  template <class T>
  void Set(std::string_view field, const T& value) const {
    Write(field, ValueOf(value));
  }

  // Gives nothing where the manager is absent.
  template <class... Arguments>
  Value Call(std::string_view operation, const Arguments&... arguments) const {
    return Run(operation, {ValueOf(arguments)...});
  }
  template <class... Arguments>
  bool Is(std::string_view operation, const Arguments&... arguments) const {
    return Holds(Call(operation, arguments...));
  }
  // For what the player asked to see. False where the manager is absent, which a hint tells.
  template <class... Arguments>
  bool Open(std::string_view operation, const Arguments&... arguments) const {
    if (!IsThereWithTip()) return false;
    Call(operation, arguments...);
    return true;
  }
  bool IsThereWithTip() const;

  // Of what Get and Call give; nothing is no and 0.
  static bool Holds(const Value& answer);
  static int64_t Number(const Value& answer);

  // What answers in the place of a manager ("TaskMgr") or of a part ("TaskMgr.rootCanvas"). It gets the member's name
  // with the arguments, or with the new value of a field.
  using StandIn = std::function<Value(std::string_view member, const Values& values)>;
  static std::map<std::string, StandIn, std::less<>>& StandIns();

 private:
  Feature(std::string name, Value target);

  template <class T>
  static Value ValueOf(const T& value) {
    return Convert<std::decay_t<const T>>::To(value);
  }
  Value Run(std::string_view operation, const Values& arguments) const;
  void Write(std::string_view field, const Value& value) const;
  const StandIn* FindStandIn() const;

  std::string m_name;
  Value m_target;  // a component, or a plain single object
};

// While it runs, the player is led by the hand and nothing pops up by itself.
bool InForcedTutorial();
bool InBattle();
