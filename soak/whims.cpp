/*
 * Does one of two unexpected things, each half of the time: it moves the server's clock, or it
 * reloads the scripts and puts script functions in the place of some operations. FollowWhim passes
 * the choices on to ReplaceOperations, which finds the operations in the classes of their objects
 * and of the objects above them. The text it returns tells the report what was done.
 */
#include "soak/whims.h"

#include "boot/scripts/lua_script_mgr.h"
#include "boot/scripts/script_engine.h"
#include "engine/format.h"
#include "engine/members.h"
#include "engine/object.h"
#include "practice/server.h"

namespace {

constexpr int kMostReplaced = 6;

// Each operation still does what it did, only by way of the script. The next reload takes it out again.
std::string ReplaceOperations(const List<Choice>& choices, std::mt19937& chance) {
  std::set<const ClassInfo*> classes;
  for (const Choice& choice : choices)
    for (const Object* object = choice.object.get(); object; object = object->parent())
      for (const Component* component : object->components())
        if (const ClassInfo* info = ClassOf(*component); info && !info->IsOfPlatform()) classes.insert(info);
  List<std::string> operations;
  for (const ClassInfo* info : classes)
    for (const MemberInfo& member : info->members())
      if (member.signature) operations.push_back(Format("{0}.{1}", info->name(), member.name));
  // The set is ordered by address, which may differ from run to run. Sorting by name makes the
  // same seed pick the same operations.
  std::ranges::sort(operations);
  std::string names;
  for (int i = 0; i < kMostReplaced && !operations.empty(); ++i) {
    // A name may be drawn twice. Its second wrapper then calls the first, and the operation still
    // runs once.
    const std::string& name = operations[chance() % operations.size()];
    LuaScriptMgr::Instance()->m_LuaEnv->Run(
        Format("local original = {0} {0} = function(...) return original(...) end", name), "whim");
    names += " " + name;
  }
  return names;
}

}  // namespace

std::string FollowWhim(PracticeServer& server, const List<Choice>& choices, std::mt19937& chance) {
  const int kJumps[] = {-86400, -3600, -1, 600, 5 * 3600, 86400};
  if (chance() % 2) {
    const int jump = kJumps[chance() % std::size(kJumps)];
    server.Do(Format("clock.advance({0})", jump));
    return Format("the clock jumps by {0} seconds", jump);
  }
  // The reload has to come first, or it would take out the replacements made below.
  LuaScriptMgr::Instance()->LoadLua();
  return "the scripts are loaded anew, with" + ReplaceOperations(choices, chance);
}
