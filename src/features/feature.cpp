#include "features/feature.h"

#include "foundation/language_text.h"
#include "ui/hint_mgr.h"

Feature::Feature(std::string_view manager) : m_name(manager) {
  // The part before the first dot decides: "TutorialMgr.rootCanvas" passes if "TutorialMgr" is
  // listed. Without a dot, substr takes the whole name.
  if (!Unbuilt().contains(manager.substr(0, manager.find('.'))))
    throw Error(m_name + " is not on the list of unbuilt managers; call it directly");
}

Feature::operator bool() const { return StandIns().contains(m_name); }

Feature Feature::Part(std::string_view field) const { return Feature(m_name + "." + std::string(field)); }

Value Feature::Get(std::string_view field) const { return Run(field, {}); }

Value Feature::Run(std::string_view member, const Values& arguments) const {
  auto stand_in = StandIns().find(m_name);
  return stand_in == StandIns().end() ? Value() : stand_in->second(member, arguments);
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
