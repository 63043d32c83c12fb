#include "net/protocol/schema.h"

namespace Protocol {

Message::Message(const Message& other) : Record(other) { *this = other; }

Message& Message::operator=(const Message& other) {
  m_unknown = other.m_unknown ? std::make_unique<std::string>(*other.m_unknown) : nullptr;
  return *this;
}

std::string* Message::GetExtensionObject(bool create_if_missing) {
  if (!m_unknown && create_if_missing) m_unknown = std::make_unique<std::string>();
  return m_unknown.get();
}

static const EnumerationInfo::Value* FindValue(const EnumerationInfo& info, int32_t number) {
  // Most enumerations have no gaps.
  if (const uint32_t place = uint32_t(number) - uint32_t(info.values[0].number); place < info.count)
    if (info.values[place].number == number) return &info.values[place];
  auto* end = info.values + info.count;
  auto* place = std::lower_bound(info.values, end, number, [](auto& value, int32_t n) { return value.number < n; });
  return place != end && place->number == number ? place : nullptr;
}

std::string_view EnumerationInfo::NameOf(int32_t number) const {
  const Value* value = FindValue(*this, number);
  return value ? value->name : "";
}

bool EnumerationInfo::Declares(int32_t number) const { return FindValue(*this, number); }

const FieldInfo* MessageInfo::Find(std::string_view wanted) const {
  for (const FieldInfo& field : fields)
    if (wanted == field.name) return &field;
  return nullptr;
}

const MessageInfo* FindMessage(std::string_view name) {
  auto all = AllMessages();
  auto place = std::lower_bound(all.begin(), all.end(), name, [](auto* info, auto& n) { return info->name < n; });
  return place != all.end() && (*place)->name == name ? *place : nullptr;
}

// Calls `use` with a reference to the field as what it is.
template <class AnyMessage, class Use>
static decltype(auto) Visit(AnyMessage& message, const FieldInfo& field, Use&& use) {
  auto as = [&]<class T>(T) -> decltype(auto) {
    return field.label == Label::Repeated ? use(Place<List<T>>(message, field)) : use(Place<T>(message, field));
  };
  switch (field.kind) {
    case Kind::Bool:
      return use(Place<bool>(message, field));
    case Kind::Enumeration:
    case Kind::Int32:
      return as(int32_t());
    case Kind::Uint32:
      return as(uint32_t());
    case Kind::Int64:
      return as(int64_t());
    case Kind::Uint64:
      return as(uint64_t());
    case Kind::Text:
    case Kind::Bytes:
      return field.IsText() ? use(Place<Text>(message, field)) : as(std::string());
    case Kind::Message:
      return as(Ref<Message>());
  }
  throw Error("a message table names a kind of field that doesn't exist");
}

Value Read(const Message& message, const FieldInfo& field) {
  if (field.label == Label::Carried) {
    const auto& carried = Place<CarriedMessage>(message, field);
    return carried.tag == field.tag ? Value(Ref<Record>(carried.message)) : Value();
  }
  return Visit(message, field, [](const auto& place) -> Value {
    if constexpr (std::is_same_v<decltype(place), const Text&>)
      return place.HasValue() ? Value(std::string(place)) : Value();
    else
      return Convert<std::remove_cvref_t<decltype(place)>>::To(place);
  });
}

static void CheckType(const FieldInfo& field, const Value& value) {
  if (value.IsNothing() && field.label != Label::Repeated) return;
  auto* record = value.Get<Ref<Record>>();
  auto* message = record ? dynamic_cast<const Message*>(record->get()) : nullptr;
  if (!message || &message->Info() != field.message) throw CannotConvert(value, field.message->name);
}

void Write(Message& message, const FieldInfo& field, const Value& value) {
  if (field.kind == Kind::Message) {
    if (field.label != Label::Repeated)
      CheckType(field, value);
    else
      for (const Value& entry : value.ToList()) CheckType(field, entry);
  }
  if (field.label == Label::Carried) {
    auto& carried = Place<CarriedMessage>(message, field);
    if (!value.IsNothing())
      carried = {Convert<Ref<Message>>::From(value), field.tag};
    else if (carried.tag == field.tag)
      carried = {};
    return;
  }
  Visit(message, field, [&](auto& place) {
    using T = std::remove_cvref_t<decltype(place)>;
    if constexpr (std::is_same_v<T, Text>)
      place = value.IsNothing() ? Text() : Text(value.ToText());
    else
      place = Convert<T>::From(value);
  });
}

static void Print(std::string& out, const Message& message);

static void Print(std::string& out, const FieldInfo& field, const Value& value) {
  if (field.secret) {
    out += "(secret)";
  } else if (value.IsNothing()) {
    out += "nothing";
  } else if (field.kind == Kind::Message) {
    Print(out, static_cast<const Message&>(**value.Get<Ref<Record>>()));
  } else if (field.kind == Kind::Text || field.kind == Kind::Bytes) {
    out += '"';
    for (char letter : value.ToText()) {
      char code[5];
      std::snprintf(code, sizeof code, "\\x%02x", uint8_t(letter));
      const bool plain = field.kind == Kind::Text && uint8_t(letter) >= ' ' && letter != '"' && letter != '\\';
      out += plain ? std::string_view(&letter, 1) : std::string_view(code);
    }
    out += '"';
  } else {
    const std::string_view name = field.enumeration ? field.enumeration->NameOf(int32_t(value.ToInteger())) : "";
    out += name.empty() ? value.ToText() : name;
  }
}

static bool IsInitial(const FieldInfo& field, const Value& value) {
  if (auto* number = value.Get<int64_t>()) return *number == field.initial;
  if (auto* flag = value.Get<bool>()) return !*flag;
  if (auto* text = value.Get<std::string>()) return text->empty();
  return value.IsNothing();
}

static void Print(std::string& out, const Message& message) {
  out += std::string(message.Info().name) + " {";
  const char* between = "";
  for (const FieldInfo& field : message.Info().fields) {
    const Value value = Read(message, field);
    if (field.label != Label::Required && IsInitial(field, value)) continue;
    const Values one = {value};
    for (const Value& entry : field.label == Label::Repeated ? value.ToList() : one) {
      out += std::exchange(between, ", ") + std::string(field.name) + ": ";
      Print(out, field, entry);
    }
  }
  out += "}";
}

std::string Print(const Message& message) {
  std::string out;
  Print(out, message);
  return out;
}

}  // namespace Protocol
