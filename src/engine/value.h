// A dynamically typed value, passed between typed code and untyped callers (templates, scripts, animation events).
// Convert<T> converts a C++ type to a Value and back.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <variant>
#include <vector>

#include "engine/date_time.h"
#include "engine/found.h"
#include "engine/list.h"
#include "engine/live.h"
#include "engine/math.h"
#include "engine/ref.h"

// Carries values between typed C++ and callers that learn the types only at run time. A Value
// holds one alternative of a variant, and the compiler picks the Convert<T> whose To wraps a T and
// whose From unwraps it. Conversions of lists, optionals and callbacks call the Convert of their
// parts, so nested types work without code of their own. Reading across kinds, such as a number
// out of text, is left to the To... methods of Value, while pointers, entities and assets are
// checked against their run-time type. A value that doesn't fit ends in CannotConvert.
class Value;
using Values = std::vector<Value>;
using Function = std::function<Value(const Values&)>;

// A non-owning pointer to a plain struct (a table row); the class's member table describes its fields.
struct Pointer {
  void* address = nullptr;
  // Readers compare this with the exact typeid and dereference it without a test, so it must be
  // set wherever a Pointer is stored.
  const std::type_info* type = nullptr;
  bool lasts = false;                // valid for ever; otherwise only while its source lives
  std::shared_ptr<const void> held;  // owns the struct if it has no other owner
  // Compares the address alone: a struct and its first member count as equal although their types
  // differ.
  bool operator==(const Pointer& other) const { return address == other.address; }
};

class Value {
 public:
  using Store = std::variant<std::monostate, bool, int64_t, double, std::string, Live<Entity>, Ref<Record>, Pointer,
                             std::shared_ptr<Values>, std::shared_ptr<Function>>;

  // Defined out of line: inlined at each use, these would cost half of the program's build time.
  Value() noexcept;
  Value(const Value&);
  Value(Value&&) noexcept;
  Value& operator=(const Value&);
  Value& operator=(Value&&) noexcept;
  ~Value();
  Value(bool value);
  // Flags don't come here, since the plain bool constructor wins on an exact match. Characters do:
  // 'a' is stored as 97. An unsigned 64-bit number above the signed range is stored as a negative
  // one.
  template <std::integral T>
  Value(T value) : Value(Whole{int64_t(value)}) {}
  Value(double value);
  Value(std::string value);
  Value(std::string_view value);
  // Without this overload a string literal would turn into a flag, because the built-in conversion
  // from pointer to bool is preferred to one through std::string.
  Value(const char* value);
  Value(Entity* value);
  Value(Ref<Record> value);
  Value(Pointer value);
  Value(Values value);
  Value(Function value);

  // Relies on std::monostate staying the first alternative of Store.
  bool IsNothing() const { return m_store.index() == 0; }
  // Null unless exactly this alternative is held: Get<double>() on a stored whole number gives
  // null, where ToNumber reads it.
  template <class T>
  const T* Get() const {
    return std::get_if<T>(&m_store);
  }
  const Store& store() const { return m_store; }

  // These accept numbers, flags and their text forms, and throw for what can't be read as the wanted kind.
  bool ToBool() const;
  int64_t ToInteger() const;
  double ToNumber() const;
  std::string ToText() const;
  Entity* ToEntity() const;  // null when empty or deleted
  // Gives a reference, so keep the Value alive while walking through the list.
  const Values& ToList() const;
  // `count` numbers from a list or from text with blanks or commas between them.
  void ToNumbers(float* numbers, size_t count) const;
  std::string KindName() const;

 private:
  // Leads the integral template to the one constructor that stores the number. Delegating with a
  // bare int64_t would choose the template again and never end.
  struct Whole {
    int64_t number;
  };
  explicit Value(Whole value);

  Store m_store;
};

// The first constructor is for a value of the wrong kind, the second for a C++ type that has no
// conversion at all.
struct CannotConvert : Error {
  CannotConvert(const Value& value, std::string_view wanted);
  explicit CannotConvert(const std::type_info& type);
};

// Types without a specialization can be listed in MEMBERS; structs are passed by pointer, and anything else throws.
template <class T, class = void>
struct Convert {
  // Marks this fallback, whose To points at its argument instead of copying it: the result is good
  // only while that object lives.
  static constexpr bool kPointsAtValue = true;
  // Goes through the pointer conversion, so an Entity given by reference still arrives as an
  // entity and another class as a Pointer. A type that is no class throws there.
  static Value To(const T& value) { return Convert<T*>::To(const_cast<T*>(&value)); }
  static T From(const Value& value) {
    // Types that can't be copied drop this branch at compile time, so they still build and throw
    // only when read.
    if constexpr (std::is_copy_constructible_v<T> && std::is_class_v<T>)
      if (auto* pointer = value.Get<Pointer>(); pointer && *pointer->type == typeid(T))
        return *static_cast<const T*>(pointer->address);
    throw CannotConvert(typeid(T));
  }
};

template <>
struct Convert<Value> {
  // Both directions hand back the argument itself, so the result must not outlive it.
  static const Value& To(const Value& value) { return value; }
  static const Value& From(const Value& value) { return value; }
};

template <>
struct Convert<bool> {
  static Value To(bool value) { return value; }
  static bool From(const Value& value) { return value.ToBool(); }
};

template <class T>
struct Convert<T, std::enable_if_t<std::is_integral_v<T> && !std::is_same_v<T, bool>>> {
  static Value To(T value) { return int64_t(value); }
  // Narrower types keep the low bits: 300 read as uint8_t gives 44. The largest uint64_t is stored
  // as -1 and comes back unchanged.
  static T From(const Value& value) { return T(value.ToInteger()); }
};

// The compiler's own text for this function names the enumerators from 0 to 127.
template <class T, T... kValues>
[[gnu::visibility("hidden")]] const char* EnumeratorNames() {
  // The text lists kValues in order, so the position of a name is its number. A number without an
  // enumerator shows up as a cast, like (Phase)99.
  return __PRETTY_FUNCTION__;
}
// A number, or a name out of such a text in any letter case.
int64_t ReadEnumerator(const Value& value, const char* names);

template <class T>
struct Convert<T, std::enable_if_t<std::is_enum_v<T>>> {
  // Goes out as a number, never as a name, while From takes both.
  static Value To(T value) { return int64_t(value); }
  static T From(const Value& value) {
    // Spreads 0 to 127 into template arguments, which gives one text for each enum type.
    // Enumerators outside that range can be read by number only.
    return [&]<int... kNumbers>(std::integer_sequence<int, kNumbers...>) {
      return T(ReadEnumerator(value, EnumeratorNames<T, T(kNumbers)...>()));
    }
    (std::make_integer_sequence<int, 128>());
  }
};

template <class T>
struct Convert<T, std::enable_if_t<std::is_floating_point_v<T>>> {
  static Value To(T value) { return double(value); }
  static T From(const Value& value) { return T(value.ToNumber()); }
};

template <>
struct Convert<std::string> {
  static Value To(const std::string& value) { return value; }
  static std::string From(const Value& value) { return value.ToText(); }
};

template <>
struct Convert<std::string_view> {
  static Value To(std::string_view value) { return value; }
  // The text lives as long as the value that it is read from.
  static std::string_view From(const Value& value) {
    // Only stored text will do. A number would need a temporary string, which the returned view
    // would outlive, so a Value holding 5 throws here but can be read as std::string.
    if (auto* text = value.Get<std::string>()) return *text;
    throw CannotConvert(value, "text");
  }
};

template <>
struct Convert<const char*> {
  // Null goes out as nothing, but From throws for nothing instead of returning null.
  static Value To(const char* value) { return value ? Value(value) : Value(); }
  static const char* From(const Value& value) {
    if (auto* text = value.Get<std::string>()) return text->c_str();
    throw CannotConvert(value, "text");
  }
};

// Dates are passed as text.
template <>
struct Convert<DateTime> {
  static Value To(DateTime value) { return value.Format(); }
  static DateTime From(const Value& value) {
    if (auto date = DateTime::Read(value.ToText())) return *date;
    throw CannotConvert(value, "date");
  }
};

template <class T>
struct Convert<std::optional<T>> {
  static Value To(const std::optional<T>& value) { return value ? Convert<T>::To(*value) : Value(); }
  static std::optional<T> From(const Value& value) {
    // Tested before T's own conversion, which might throw for nothing. Nested optionals collapse:
    // an empty inner one comes back as an empty outer one.
    if (value.IsNothing()) return {};
    return Convert<T>::From(value);
  }
};

// Vectors and colours are passed as lists of numbers.
template <class T, size_t kCount>
struct ConvertNumbers {
  // Reads the object's memory as a row of floats, so T must consist of exactly kCount floats in
  // the order wanted, without padding.
  static Value To(const T& value) {
    auto* numbers = reinterpret_cast<const float*>(&value);
    return Values(numbers, numbers + kCount);
  }
  static T From(const Value& value) {
    T read;
    value.ToNumbers(reinterpret_cast<float*>(&read), kCount);
    return read;
  }
};
template <>
struct Convert<Vector2> : ConvertNumbers<Vector2, 2> {};
template <>
struct Convert<Vector3> : ConvertNumbers<Vector3, 3> {};
template <>
struct Convert<Quaternion> : ConvertNumbers<Quaternion, 4> {};
template <>
struct Convert<Color> : ConvertNumbers<Color, 4> {
  // Hides the From of the base, while To is inherited: a colour still goes out as four numbers.
  static Color From(const Value& value);  // also by name or as "#rrggbb"
};

// Nothing or a deleted entity gives null, an entity of an unrelated class throws, and one of a
// class derived from T is accepted.
template <class T>
T* CastEntity(const Value& value) {
  Entity* entity = value.ToEntity();
  if (!entity) return nullptr;
  T* wanted = dynamic_cast<T*>(entity);
  if (!wanted) throw CannotConvert(value, TypeName(typeid(T)));
  return wanted;
}

// Text has its own conversion above. Function pointers fall back to the general template and
// throw.
template <class T>
struct Convert<T*, std::enable_if_t<!std::is_same_v<T, const char> && !std::is_function_v<T>>> {
  // Records the static type T, not the object's own, and sets neither `lasts` nor `held`, so the
  // caller must keep the struct alive.
  static Value To(T* value) {
    if constexpr (std::is_base_of_v<Entity, T>)
      return static_cast<Entity*>(const_cast<std::remove_const_t<T>*>(value));
    else if constexpr (std::is_class_v<T>)
      return Pointer{const_cast<std::remove_const_t<T>*>(value), &typeid(T)};
    else
      throw CannotConvert(typeid(T));
  }
  static T* From(const Value& value) {
    if (value.IsNothing()) return nullptr;
    if constexpr (std::is_base_of_v<Entity, T>) {
      return CastEntity<T>(value);
    } else if constexpr (std::is_class_v<T>) {
      // The address has lost its type, so only an exact match may be cast back; a struct derived
      // from T is refused.
      if (auto* pointer = value.Get<Pointer>(); pointer && *pointer->type == typeid(T))
        return static_cast<T*>(pointer->address);
      // A record can also be held as a Ref, where dynamic_cast can check it and base classes of
      // the record are accepted too.
      if constexpr (std::is_base_of_v<Record, T>)
        if (auto* record = value.Get<Ref<Record>>())
          if (T* wanted = dynamic_cast<T*>(record->get())) return wanted;
    }
    throw CannotConvert(value, TypeName(typeid(T)));
  }
};

template <class T>
struct Convert<Live<T>> {
  static Value To(const Live<T>& value) { return static_cast<Entity*>(value.get()); }
  static Live<T> From(const Value& value) { return CastEntity<T>(value); }
};

template <class T>
struct Convert<Found<T>> {
  static Value To(const Found<T>& value) { return static_cast<Entity*>(value.get()); }
  static Found<T> From(const Value& value) { return {CastEntity<T>(value), nullptr}; }
};

// Assets are named by their path.
Ref<Record> FindAsset(std::string_view path, const std::type_info& type);

template <class T>
struct Convert<Ref<T>> {
  static Value To(const Ref<T>& value) { return Ref<Record>(value); }
  static Ref<T> From(const Value& value) {
    if (value.IsNothing()) return nullptr;
    // Text is taken as an asset's path. An asset of another class gives a null Ref here, whereas a
    // stored record of another class throws below. The Ref from FindAsset lasts until the end of
    // this statement, so the new one is made while the record is still held.
    if (auto* path = value.Get<std::string>()) return Ref<T>(dynamic_cast<T*>(FindAsset(*path, typeid(T)).get()));
    auto* record = value.Get<Ref<Record>>();
    if (T* wanted = record ? dynamic_cast<T*>(record->get()) : nullptr) return Ref<T>(wanted);
    throw CannotConvert(value, TypeName(typeid(T)));
  }
};

template <class T>
struct ConvertList {
  static Value To(const T& list) {
    Values values;
    // Entries of plain structs become Pointers into `list` itself, so the result is good only
    // while that list stays unchanged.
    for (const auto& entry : list) values.push_back(Convert<typename T::value_type>::To(entry));
    return values;
  }
  static T From(const Value& value) {
    T list;
    // One entry that can't be read throws, and what was read before it is dropped.
    for (const Value& entry : value.ToList()) list.push_back(Convert<typename T::value_type>::From(entry));
    return list;
  }
};
template <class T>
struct Convert<List<T>> : ConvertList<List<T>> {};
template <class T>
struct Convert<std::vector<T>> : ConvertList<std::vector<T>> {};

template <class Result, class... Arguments>
struct Convert<std::function<Result(Arguments...)>> {
  using Callback = std::function<Result(Arguments...)>;
  static Value To(const Callback& callback) {
    // An empty callback becomes nothing and From turns nothing into an empty callback, so a test
    // for emptiness works on both sides.
    if (!callback) return {};
    return Function([callback](const Values& values) {
      return [&]<size_t... I>(std::index_sequence<I...>)->Value {
        // Missing arguments read as nothing and surplus ones are ignored: a callback taking an int
        // and an optional, called with {5}, gets 5 and an empty optional.
        auto argument = [&](size_t i) -> const Value& {
          static const Value nothing;
          return i < values.size() ? values[i] : nothing;
        };
        (void)argument;
        if constexpr (std::is_void_v<Result>) {
          // References and const are stripped to find the conversion, so a `const std::string&`
          // parameter uses that of std::string. The converted temporaries live until the callback
          // returns.
          callback(Convert<std::remove_cvref_t<Arguments>>::From(argument(I))...);
          return {};
        } else {
          return Convert<std::remove_cvref_t<Result>>::To(
              callback(Convert<std::remove_cvref_t<Arguments>>::From(argument(I))...));
        }
      }
      (std::index_sequence_for<Arguments...>());
    });
  }
  static Callback From(const Value& value) {
    if (value.IsNothing()) return nullptr;
    auto* function = value.Get<std::shared_ptr<Function>>();
    if (!function) throw CannotConvert(value, "function");
    // Captures the shared pointer, so the function stays alive after the Value it was read from is
    // gone.
    return [function = *function](Arguments... arguments) -> Result {
      // Plain structs travel as Pointers to these very arguments, so the function must not keep
      // them beyond the call.
      Value result = (*function)(Values{Convert<std::remove_cvref_t<Arguments>>::To(arguments)...});
      if constexpr (!std::is_void_v<Result>) return Convert<std::remove_cvref_t<Result>>::From(result);
    };
  }
};
