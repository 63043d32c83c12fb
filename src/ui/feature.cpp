#include "ui/feature.h"

#include "engine/members.h"
#include "foundation/above.h"
#include "ui/hint_mgr.h"

namespace {

struct Target {
  void* address = nullptr;
  const ClassInfo* info = nullptr;

  // The kind must match as well as the name: an operation asked for as a field throws, just like a
  // name that isn't there.
  const MemberInfo& Member(const std::string& name, std::string_view wanted, bool is_field) const {
    const MemberInfo* member = info ? info->Find(wanted) : nullptr;
    if (!member || (member->field != nullptr) != is_field)
      throw Error(name + (is_field ? " has no field " : " has no operation ") + std::string(wanted));
    return *member;
  }
  void* AddressOf(const MemberInfo& field) const { return static_cast<char*>(address) + field.offset; }
};

// A plain pointer brings its type along, by which its class is found. Anything else is taken as an
// entity; a null one gives a null address, which callers read as absent.
Target Resolve(const Value& value) {
  if (auto* plain = value.Get<Pointer>()) return {plain->address, FindClass(*plain->type)};
  Entity* entity = value.ToEntity();
  return {entity, entity ? ClassOf(*entity) : nullptr};
}

}  // namespace

Feature::Feature(std::string_view manager) : m_name(manager) {
  if (const ClassInfo* info = FindClass(manager)) m_target = info->Instance();
}
Feature::Feature(std::string name, Value target) : m_name(std::move(name)), m_target(std::move(target)) {}

Feature::operator bool() const { return Resolve(m_target).address || FindStandIn(); }

Feature Feature::Part(std::string_view field) const {
  return Feature(m_name + "." + std::string(field), FindStandIn() ? Value() : Get(field));
}

Value Feature::Get(std::string_view field) const {
  if (const StandIn* stand_in = FindStandIn()) return (*stand_in)(field, {});
  Target target = Resolve(m_target);
  if (!target.address) return {};
  const MemberInfo& member = target.Member(m_name, field, true);
  return member.field->read(target.AddressOf(member));
}

void Feature::Write(std::string_view field, const Value& value) const {
  if (const StandIn* stand_in = FindStandIn()) return void((*stand_in)(field, {value}));
  Target target = Resolve(m_target);
  if (!target.address) return;
  const MemberInfo& member = target.Member(m_name, field, true);
  member.field->write(target.AddressOf(member), value);
}

Value Feature::Run(std::string_view operation, const Values& arguments) const {
  if (const StandIn* stand_in = FindStandIn()) return (*stand_in)(operation, arguments);
  Target target = Resolve(m_target);
  if (!target.address) return {};
  const MemberInfo& member = target.Member(m_name, operation, false);
  return member.signature->call(Current(member.operation), target.address, arguments);
}

bool Feature::IsThereWithTip() const {
  if (*this) return true;
  if (!HintMgr::IsNull()) HintMgr::Instance()->ShowDebug(LanguageText("FeatureNotBuilt"));
  return false;
}

// Nothing is ruled out first, so ToBool is asked only of a real value.
bool Feature::Holds(const Value& answer) { return !answer.IsNothing() && answer.ToBool(); }
int64_t Feature::Number(const Value& answer) { return answer.IsNothing() ? 0 : answer.ToInteger(); }

std::map<std::string, Feature::StandIn, std::less<>>& Feature::StandIns() {
  static std::map<std::string, StandIn, std::less<>> stand_ins;
  return stand_ins;
}

const Feature::StandIn* Feature::FindStandIn() const { return Find(StandIns(), m_name); }

bool InForcedTutorial() { return Feature("TutorialMgr").Is("CheckInForceTutorial"); }
bool InBattle() { return bool(Feature("BattleLogicStatic")); }
