// Reflection: one table for each class maps names to fields and operations (member functions). Templates fill fields
// and bind buttons through it; timed calls, clip events and scripts call through it. List the members once, below the
// code:
//
//   MEMBERS(LoginRoot, Component, m_startButton, m_title, OnStart, Show)
//
// Members in the list are public. A name is listed once: of an overloaded operation, list one form with
// its type, as in (Log, void(std::string)).
#pragma once

#include <array>
#include <cstring>
#include <span>
#include <tuple>
#include <typeinfo>

#include "engine/members_common.h"

class EventBase;

// A type-erased pointer to a member function: a plain address, or an offset in the virtual table.
struct OperationBits {
  uintptr_t address;
  ptrdiff_t adjustment;
  bool IsVirtual() const { return address & 1; }
  bool operator==(const OperationBits&) const = default;
};

// What all operations of one signature share, whatever their class.
struct Signature {
  Value (*call)(OperationBits, void* self, std::span<const Value> arguments);
  void (*check)(std::span<const Value> arguments);  // throws when a call with them would
  // Trampolines that can be patched in for an operation; each forwards the call to the replacement with its own index.
  std::span<void* const> stand_ins;
  size_t arguments;
};

// Maps an entity of the original tree to its copy; entities outside the tree map to themselves.
class Counterparts {
 public:
  virtual Entity* Of(Entity* original) const = 0;

 protected:
  ~Counterparts() = default;
};

struct FieldType {
  Value (*read)(const void* field);
  void (*write)(void* field, const Value& value);
  // Copies a field, redirecting references into the copied tree.
  void (*copy)(void* field, const void* original, const Counterparts& counterparts);
  const std::type_info* type;
  // For fields that refer to an object or component: whether this entity has the right type. Null for other fields.
  bool (*accepts)(const Entity& entity);
  // For lists: the type of an element.
  const FieldType* element;
  // For events: the number of arguments. Negative for other fields.
  int event_values;
};

struct MemberInfo {
  const char* name = nullptr;
  const FieldType* field = nullptr;  // null for an operation
  size_t offset = 0;
  const Signature* signature = nullptr;  // null for a field
  OperationBits operation{};
  bool is_static = false;
};

class ClassInfo {
 public:
  ClassInfo(const char* name, const std::type_info& type, const std::type_info* base, Entity* (*make)(),
            std::span<const MemberInfo> members, const char* file = "", Value (*instance)() = nullptr,
            bool is_entity = false);
  ClassInfo(const ClassInfo&) = delete;  // it is registered by its address

  const char* name() const { return m_name; }
  bool IsOfPlatform() const;  // whether it is a class of src/engine/
  const std::type_info& type() const { return m_type; }
  const ClassInfo* base() const;  // the nearest listed base class
  bool Is(const std::type_info& type) const;
  std::span<const MemberInfo> members() const { return m_members; }
  // A member of this class or of a base class, or null.
  const MemberInfo* Find(std::string_view name) const;
  // A new component of this class; null for a class that can't be created by name.
  Entity* Make() const { return m_make ? m_make() : nullptr; }
  // The instance of a singleton class; otherwise an empty Value.
  Value Instance() const { return m_instance ? m_instance() : Value(); }
  // Wraps an object of exactly this class.
  Value ValueOf(void* object) const;

 private:
  const char* m_name;
  const std::type_info& m_type;
  const std::type_info* m_base;
  Entity* (*m_make)();
  std::span<const MemberInfo> m_members;
  const char* m_file;  // in which its members are listed
  Value (*m_instance)();
  bool m_is_entity;
};

const ClassInfo* FindClass(std::string_view name);
const ClassInfo* FindClass(const std::type_info& type);
// The nearest listed class of a living object.
const ClassInfo* ClassOf(const Entity& entity);

// Resolves an operation to its current replacement, if it has one. Code that stores an operation calls this each time.
OperationBits Current(OperationBits operation);
// The operation itself, where a pointer was taken to it while it was replaced.
OperationBits Original(OperationBits operation);

// Calls an operation by name; throws when the class has none of that name.
Value Call(Entity& target, std::string_view operation, std::span<const Value> arguments = {});

// A replacement gets the object (null for a static operation) and the arguments.
using Replacement = std::function<Value(void* self, const Values& arguments)>;
// `check` validates the replacement's result and throws if it is unusable.
Value RunReplacement(const Signature& signature, size_t stand_in, void* self, Values arguments,
                     void (*check)(const Value& result));

namespace members {

struct Any {};

template <class T>
using Plain = std::remove_cvref_t<T>;

// Reference arguments are read into a value that lives for the length of the call.
template <class T>
struct Argument {
  Argument(const Value& value) : held(Convert<Plain<T>>::From(value)) {}
  T get() { return static_cast<T>(held); }
  Plain<T> held;
};
// A struct stays where it is: it may be one that can't be copied, or that the operation fills.
template <class T>
requires requires { Convert<std::remove_const_t<T>>::kPointsAtValue; }
struct Argument<T&> {
  Argument(const Value& value) : held(Convert<T*>::From(value)) {
    if (!held) throw CannotConvert(value, TypeName(typeid(T)));
  }
  T& get() { return *held; }
  T* held;
};

// All but Info() is hidden: at each start the loader looks up every visible symbol by its name.
#pragma GCC visibility push(hidden)
template <bool kStatic, class Result, class... Arguments>
struct SignatureOf {
  static Value Call(OperationBits bits, void* self, std::span<const Value> values) {
    return CallWith(bits, self, values, std::index_sequence_for<Arguments...>());
  }

  static void Check([[maybe_unused]] std::span<const Value> values) {
    [[maybe_unused]] size_t i = 0;
    (Argument<Arguments>(values[i++]), ...);
  }

  template <size_t... I>
  static Value CallWith(OperationBits bits, void* self, std::span<const Value> values, std::index_sequence<I...>) {
    static const Value nothing;
    std::tuple<Argument<Arguments>...> arguments(I < values.size() ? values[I] : nothing...);
    auto run = [&]() -> Result {
      if constexpr (kStatic) {
        return reinterpret_cast<Result (*)(Arguments...)>(bits.address)(std::get<I>(arguments).get()...);
      } else {
        Result (Any::*operation)(Arguments...);
        static_assert(sizeof operation == sizeof bits);
        std::memcpy(&operation, &bits, sizeof bits);
        return (static_cast<Any*>(self)->*operation)(std::get<I>(arguments).get()...);
      }
    };
    if constexpr (std::is_void_v<Result>) {
      run();
      return {};
    } else if constexpr (!std::is_reference_v<Result> && requires { Convert<Result>::kPointsAtValue; }) {
      auto held = std::make_shared<Result>(run());
      return Pointer{held.get(), &typeid(Result), false, held};
    } else {
      return Convert<Plain<Result>>::To(run());
    }
  }

  // A member function is called like a function whose first argument is the object. The alignment matters: an odd
  // address would be taken for an offset in the virtual table.
  template <size_t kNumber>
  [[gnu::aligned(16)]] static Result MemberStandIn(void* self, Arguments... arguments) {
    return Forward(kNumber, self, arguments...);
  }
  template <size_t kNumber>
  static Result StaticStandIn(Arguments... arguments) {
    return Forward(kNumber, nullptr, arguments...);
  }

  [[gnu::noinline]] static Result Forward(size_t number, void* self, const Plain<Arguments>&... arguments) {
    Value result = RunReplacement(*Info(), number, self, Values{Convert<Plain<Arguments>>::To(arguments)...}, &Check);
    if constexpr (std::is_reference_v<Result>) {
      // A returned reference points at what the replacement gave, or at a copy, until the next call.
      static Value kept;
      static std::optional<Argument<Result>> read;
      kept = std::move(result);
      return read.emplace(kept).get();
    } else if constexpr (!std::is_void_v<Result>) {
      return Convert<Result>::From(result);
    }
  }

  static void Check(const Value& result) {
    if constexpr (!std::is_void_v<Result>) (Argument<Result>(result));
  }

  template <size_t... kNumbers>
  static std::span<void* const> StandIns(std::index_sequence<kNumbers...>) {
    if constexpr (kStatic) {
      static void* const places[] = {reinterpret_cast<void*>(&StaticStandIn<kNumbers>)...};
      return places;
    } else {
      static void* const places[] = {reinterpret_cast<void*>(&MemberStandIn<kNumbers>)...};
      return places;
    }
  }

  template <size_t kCount>
  static const Signature* WithStandIns() {
    static const Signature info = {&Call, &Check, StandIns(std::make_index_sequence<kCount>()), sizeof...(Arguments)};
    return &info;
  }
  // The common signatures have their own.
  [[gnu::visibility("default")]] static const Signature* Info() { return WithStandIns<8>(); }
};
#pragma GCC visibility pop

template <class T>
struct EntityBehind {
  static constexpr bool (*accepts)(const Entity&) = nullptr;
};
template <class T>
struct EntityBehind<Live<T>> {
  static bool accepts(const Entity& entity) { return dynamic_cast<const T*>(&entity); }
};

template <class T>
struct Copier {
  static void Copy(T& to, const T& from, const Counterparts& counterparts) {
    if constexpr (std::is_base_of_v<EventBase, T>)
      to.CopyBound(from, counterparts);
    else if constexpr (std::is_copy_assignable_v<T> && !requires { typename T::key_type; })
      to = from;  // maps and sets are run-time state and are not copied
  }
};
// Callbacks attached by code are not copied.
template <class T>
struct Copier<std::function<T>> {
  static void Copy(std::function<T>&, const std::function<T>&, const Counterparts&) {}
};
template <class T>
struct Copier<Live<T>> {
  static void Copy(Live<T>& to, const Live<T>& from, const Counterparts& counterparts) {
    T* original = from.get();
    if (!original) return void(to = nullptr);
    Entity* counterpart = counterparts.Of(original);
    // Both have the same class, so the T subobject lies at the same offset.
    ptrdiff_t distance = reinterpret_cast<char*>(original) - reinterpret_cast<char*>(static_cast<Entity*>(original));
    to = reinterpret_cast<T*>(reinterpret_cast<char*>(counterpart) + distance);
  }
};
template <class T>
struct Copier<List<Live<T>>> {
  static void Copy(List<Live<T>>& to, const List<Live<T>>& from, const Counterparts& counterparts) {
    to.resize(from.size());
    for (size_t i = 0; i < from.size(); ++i) Copier<Live<T>>::Copy(to[i], from[i], counterparts);
  }
};

template <class T>
struct EventValues {
  static constexpr int count = -1;
};
template <template <class...> class Event, class... Arguments>
requires std::is_base_of_v<EventBase, Event<Arguments...>>
struct EventValues<Event<Arguments...>> {
  static constexpr int count = sizeof...(Arguments);
};

template <class T>
struct ElementOf {
  static const FieldType* type() { return nullptr; }
};

template <class T>
const FieldType* FieldTypeOf() {
  static const FieldType type = {
      [](const void* field) -> Value { return Convert<std::remove_const_t<T>>::To(*static_cast<const T*>(field)); },
      [](void* field, const Value& value) {
        if constexpr (std::is_copy_assignable_v<T>)
          *static_cast<T*>(field) = Convert<T>::From(value);
        else
          throw CannotConvert(typeid(T));
      },
      [](void* field, const void* original, const Counterparts& counterparts) {
        Copier<T>::Copy(*static_cast<T*>(field), *static_cast<const T*>(original), counterparts);
      },
      &typeid(T),
      EntityBehind<T>::accepts,
      ElementOf<T>::type(),
      EventValues<T>::count};
  return &type;
}

template <class T>
struct ElementOf<List<T>> {
  static const FieldType* type() { return FieldTypeOf<T>(); }
};

#define MEMBERS_DECLARE_SIGNATURE(...) \
  template <>                          \
  [[gnu::visibility("default")]] const Signature* SignatureOf<__VA_ARGS__>::Info();
MEMBERS_COMMON_SIGNATURES(MEMBERS_DECLARE_SIGNATURE)
#define MEMBERS_DECLARE_FIELD(...) extern template const FieldType* FieldTypeOf<__VA_ARGS__>();
MEMBERS_COMMON_FIELDS(MEMBERS_DECLARE_FIELD)

template <class Pointer>
OperationBits Bits(Pointer pointer) {
  OperationBits bits{};
  // Hides the address from the compiler: a table that the linker fills in itself would change with every replacement.
  asm("" : "+m"(pointer));
  std::memcpy(&bits, &pointer, sizeof pointer);
  return bits;
}

template <class Class, class T>
requires(!std::is_function_v<T>) MemberInfo Describe(const char* name, T Class::*field) {
  size_t offset = 0;  // which is what a pointer to a field holds
  static_assert(sizeof field == sizeof offset);
  std::memcpy(&offset, &field, sizeof field);
  return {.name = name, .field = FieldTypeOf<T>(), .offset = offset};
}
template <class Result, class Class, class... Arguments>
MemberInfo Describe(const char* name, Result (Class::*operation)(Arguments...)) {
  return {.name = name, .signature = SignatureOf<false, Result, Arguments...>::Info(), .operation = Bits(operation)};
}
template <class Result, class Class, class... Arguments>
MemberInfo Describe(const char* name, Result (Class::*operation)(Arguments...) const) {
  return {.name = name, .signature = SignatureOf<false, Result, Arguments...>::Info(), .operation = Bits(operation)};
}
template <class Result, class... Arguments>
MemberInfo Describe(const char* name, Result (*operation)(Arguments...)) {
  return {.name = name,
          .signature = SignatureOf<true, Result, Arguments...>::Info(),
          .operation = Bits(operation),
          .is_static = true};
}

// Picks one of several operations of a name by its type.
template <class Type, class Class>
auto Pick(Type Class::*operation) {
  return operation;
}
template <class Type>
auto Pick(Type* operation) {
  return operation;
}

template <class Class>
Entity* Make() {
  return new Class;
}

template <class Class>
Value InstanceOf() {
  return Convert<Plain<decltype(Class::Instance())>>::To(Class::Instance());
}

template <class Class, class Base>
ClassInfo DescribeClass(const char* name, const char* file, std::span<const MemberInfo> list) {
  static_assert(std::is_void_v<Base> || (std::is_base_of_v<Base, Class> && !std::is_same_v<Base, Class>),
                "MEMBERS: the second argument must be a base of the class, or void");
  const std::type_info* base = nullptr;
  if constexpr (!std::is_void_v<Base>) base = &typeid(Base);
  Entity* (*make)() = nullptr;
  if constexpr (std::is_base_of_v<Entity, Class> && std::is_default_constructible_v<Class>) make = &Make<Class>;
  Value (*instance)() = nullptr;
  if constexpr (requires { Class::Instance(); }) instance = &InstanceOf<Class>;
  return {name, typeid(Class), base, make, list, file, instance, std::is_base_of_v<Entity, Class>};
}

// Whether a name occurs twice in the text of a member list, such as "a, (b, void(int, int)), c".
consteval bool HasDuplicate(const char* list) {
  uint64_t seen[1024] = {};  // a hash set of the names' hashes
  while (*list) {
    int depth = 0;
    for (; *list == ' ' || *list == '('; ++list) depth += *list == '(';
    uint64_t hash = 1;
    for (; *list && *list != ',' && *list != ' '; ++list) hash = (hash ^ uint64_t(*list)) * 0x100000001b3;
    size_t slot = hash % 1024;
    for (; seen[slot]; slot = (slot + 1) % 1024)
      if (seen[slot] == hash) return true;
    seen[slot] = hash;
    for (; *list && (depth > 0 || *list != ','); ++list) depth += (*list == '(') - (*list == ')');
    if (*list) ++list;
  }
  return false;
}

}  // namespace members

#define MEMBERS(Class, Base, ...)                                                            \
  static_assert(!members::HasDuplicate(#__VA_ARGS__), "MEMBERS: a name is listed twice");    \
  static const std::vector<MemberInfo> Class##_members = {MEMBERS_EACH(Class, __VA_ARGS__)}; \
  [[maybe_unused]] static const ClassInfo Class##_class =                                    \
      members::DescribeClass<Class, Base>(#Class, __FILE__, Class##_members);

#define MEMBERS_ONE(Class, item) MEMBERS_PICK(MEMBERS_TEST(MEMBERS_PROBE item))(Class, item)
#define MEMBERS_PROBE(...) ~, 1
#define MEMBERS_TEST(...) MEMBERS_SECOND(__VA_ARGS__, 0)
#define MEMBERS_SECOND(first, second, ...) second
#define MEMBERS_PICK(typed) MEMBERS_JOIN(MEMBERS_NAMED_, typed)
#define MEMBERS_JOIN(a, b) MEMBERS_JOIN_(a, b)
#define MEMBERS_JOIN_(a, b) a##b
#define MEMBERS_NAMED_0(Class, name) members::Describe(#name, &Class::name),
#define MEMBERS_NAMED_1(Class, item) MEMBERS_TYPED(Class, MEMBERS_STRIP item)
#define MEMBERS_STRIP(...) __VA_ARGS__
#define MEMBERS_TYPED(...) MEMBERS_TYPED_(__VA_ARGS__)
#define MEMBERS_TYPED_(Class, name, ...) members::Describe(#name, members::Pick<__VA_ARGS__>(&Class::name)),

// Walks the list; each level scans four times, enough for some 340 members.
#define MEMBERS_EACH(Class, ...) __VA_OPT__(MEMBERS_SCAN(MEMBERS_STEP(Class, __VA_ARGS__)))
#define MEMBERS_STEP(Class, item, ...) \
  MEMBERS_ONE(Class, item) __VA_OPT__(MEMBERS_AGAIN MEMBERS_PARENS(Class, __VA_ARGS__))
#define MEMBERS_AGAIN() MEMBERS_STEP
#define MEMBERS_PARENS ()
#define MEMBERS_SCAN(...) MEMBERS_SCAN3(MEMBERS_SCAN3(MEMBERS_SCAN3(MEMBERS_SCAN3(__VA_ARGS__))))
#define MEMBERS_SCAN3(...) MEMBERS_SCAN2(MEMBERS_SCAN2(MEMBERS_SCAN2(MEMBERS_SCAN2(__VA_ARGS__))))
#define MEMBERS_SCAN2(...) MEMBERS_SCAN1(MEMBERS_SCAN1(MEMBERS_SCAN1(MEMBERS_SCAN1(__VA_ARGS__))))
#define MEMBERS_SCAN1(...) MEMBERS_SCAN0(MEMBERS_SCAN0(MEMBERS_SCAN0(MEMBERS_SCAN0(__VA_ARGS__))))
#define MEMBERS_SCAN0(...) __VA_ARGS__
