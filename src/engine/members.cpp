#include "engine/members.h"

#include <typeindex>

#include "engine/log.h"

namespace {

struct Registry {
  std::unordered_map<std::string_view, const ClassInfo*> by_name;
  std::unordered_map<std::type_index, const ClassInfo*> by_type;
};

Registry& Classes() {
  static Registry registry;
  return registry;
}

}  // namespace

ClassInfo::ClassInfo(const char* name, const std::type_info& type, const std::type_info* base, Entity* (*make)(),
                     std::span<const MemberInfo> members, const char* file, Value (*instance)(), bool is_entity)
    : m_name(name),
      m_type(type),
      m_base(base),
      m_make(make),
      m_members(members),
      m_file(file),
      m_instance(instance),
      m_is_entity(is_entity) {
  if (!Classes().by_name.emplace(name, this).second)
    WriteLog(LogLevel::Error, std::string("two classes are named ") + name);
  Classes().by_type[type] = this;
}

Value ClassInfo::ValueOf(void* object) const {
  return m_is_entity ? Value(static_cast<Entity*>(object)) : Value(Pointer{object, &m_type});
}

bool ClassInfo::IsOfPlatform() const { return std::string_view(m_file).find("src/engine/") != std::string_view::npos; }

const ClassInfo* ClassInfo::base() const { return m_base ? FindClass(*m_base) : nullptr; }

bool ClassInfo::Is(const std::type_info& type) const {
  for (const ClassInfo* info = this; info; info = info->base())
    if (info->m_type == type || (info->m_base && *info->m_base == type)) return true;
  return false;
}

const MemberInfo* ClassInfo::Find(std::string_view name) const {
  for (const ClassInfo* info = this; info; info = info->base())
    for (const MemberInfo& member : info->m_members)
      if (name == member.name) return &member;
  return nullptr;
}

const ClassInfo* FindClass(std::string_view name) {
  auto place = Classes().by_name.find(name);
  return place == Classes().by_name.end() ? nullptr : place->second;
}

const ClassInfo* FindClass(const std::type_info& type) {
  auto place = Classes().by_type.find(type);
  return place == Classes().by_type.end() ? nullptr : place->second;
}

const ClassInfo* ClassOf(const Entity& entity) { return FindClass(typeid(entity)); }

Value Call(Entity& target, std::string_view operation, std::span<const Value> arguments) {
  const ClassInfo* info = ClassOf(target);
  const MemberInfo* member = info ? info->Find(operation) : nullptr;
  if (!member || !member->signature)
    throw Error(std::string(info ? info->name() : typeid(target).name()) + " has no operation " +
                std::string(operation));
  return member->signature->call(Current(member->operation), &target, arguments);
}
