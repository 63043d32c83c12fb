#include "ui/feature.h"

#include "engine/members.h"
#include "foundation/above.h"
#include "ui/hint_mgr.h"

namespace {

Entity* InstanceOf(std::string_view manager) {
  const ClassInfo* info = FindClass(manager);
  return info ? info->Instance().ToEntity() : nullptr;
}

const MemberInfo& FieldOf(Entity& target, const std::string& name, std::string_view field) {
  const ClassInfo* info = ClassOf(target);
  const MemberInfo* member = info ? info->Find(field) : nullptr;
  if (!member || !member->field) throw Error(name + " has no field " + std::string(field));
  return *member;
}

}  // namespace

Feature::Feature(std::string_view manager) : Feature(std::string(manager), InstanceOf(manager)) {}
Feature::Feature(std::string name, Entity* target) : m_name(std::move(name)), m_target(target) {}

Feature::operator bool() const { return m_target || FindStandIn(); }

Feature Feature::Part(std::string_view field) const {
  return Feature(m_name + "." + std::string(field), FindStandIn() ? nullptr : Get(field).ToEntity());
}

Value Feature::Get(std::string_view field) const {
  if (const StandIn* stand_in = FindStandIn()) return (*stand_in)(field, {});
  if (!m_target) return {};
  const MemberInfo& member = FieldOf(*m_target, m_name, field);
  return member.field->read(reinterpret_cast<char*>(m_target.get()) + member.offset);
}

void Feature::Write(std::string_view field, const Value& value) const {
  if (const StandIn* stand_in = FindStandIn()) return void((*stand_in)(field, {value}));
  if (!m_target) return;
  const MemberInfo& member = FieldOf(*m_target, m_name, field);
  member.field->write(reinterpret_cast<char*>(m_target.get()) + member.offset, value);
}

Value Feature::Run(std::string_view operation, const Values& arguments) const {
  if (const StandIn* stand_in = FindStandIn()) return (*stand_in)(operation, arguments);
  return m_target ? ::Call(*m_target, operation, arguments) : Value();
}

bool Feature::IsThereWithTip() const {
  if (*this) return true;
  if (!HintMgr::IsNull()) HintMgr::Instance()->ShowDebug(LanguageText("FeatureNotBuilt"));
  return false;
}

bool Feature::Holds(const Value& answer) { return !answer.IsNothing() && answer.ToBool(); }
int64_t Feature::Number(const Value& answer) { return answer.IsNothing() ? 0 : answer.ToInteger(); }

std::map<std::string, Feature::StandIn, std::less<>>& Feature::StandIns() {
  static std::map<std::string, StandIn, std::less<>> stand_ins;
  return stand_ins;
}

const Feature::StandIn* Feature::FindStandIn() const { return Find(StandIns(), m_name); }

bool InForcedTutorial() { return Feature("TutorialMgr").Is("CheckInForceTutorial"); }
