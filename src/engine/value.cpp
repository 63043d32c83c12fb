/*
 * Converts the loosely typed values that pass between C++ and templates or scripts. The
 * constructors fill one variant and leave it at nothing for a null pointer; the reading methods
 * try the kinds they accept in turn and throw CannotConvert, which names the stored kind, when
 * none fits. Lists of numbers, enumerators and colours are read on top of these.
 */
#include "engine/value.h"

#include "engine/assets.h"
#include "engine/style.h"
#include "engine/text.h"

Entity::Entity() : m_mark(new Mark) {}

Entity::~Entity() {
  // The mark outlives the entity while others are counted on it: they can read these flags, and
  // the last to let go deletes it.
  m_mark->gone = m_mark->deleted = true;
  if (--m_mark->count == 0) delete m_mark;
}

CannotConvert::CannotConvert(const Value& value, std::string_view wanted)
    : Error("can't read " + value.KindName() + " as " + std::string(wanted)) {}

CannotConvert::CannotConvert(const std::type_info& type)
    : Error("a " + TypeName(type) + " can't cross to templates and scripts") {}

std::string Value::KindName() const {
  // These stand in the order of the variant's alternatives, since its index picks the name; a new
  // alternative needs its name at the same place.
  static const char* const names[] = {"nothing",        "a flag",   "a whole number", "a number", "the text",
                                      "a scene object", "a record", "a row",          "a list",   "a function"};
  std::string name = names[m_store.index()];
  if (auto* text = Get<std::string>()) name += " \"" + *text + "\"";
  return name;
}

Value::Value() noexcept = default;
Value::Value(const Value&) = default;
Value::Value(Value&&) noexcept = default;
Value& Value::operator=(const Value&) = default;
Value& Value::operator=(Value&&) noexcept = default;
Value::~Value() = default;
Value::Value(bool value) : m_store(value) {}
Value::Value(Whole value) : m_store(value.number) {}
Value::Value(double value) : m_store(value) {}
Value::Value(std::string value) : m_store(std::move(value)) {}
Value::Value(std::string_view value) : m_store(std::string(value)) {}
Value::Value(const char* value) : m_store(std::string(value)) {}
Value::Value(Values value) : m_store(std::make_shared<Values>(std::move(value))) {}
Value::Value(Function value) : m_store(std::make_shared<Function>(std::move(value))) {}
Value::Value(Entity* value) {
  if (value) m_store = Live<Entity>(value);
}
Value::Value(Ref<Record> value) {
  if (value) m_store = std::move(value);
}
Value::Value(Pointer value) {
  if (value.address) m_store = value;
}

// A double isn't accepted, not even 1.0, nor is any text but the four below; nothing counts as
// false.
bool Value::ToBool() const {
  if (auto* flag = Get<bool>()) return *flag;
  if (auto* number = Get<int64_t>()) return *number != 0;
  if (auto* text = Get<std::string>()) {
    if (*text == "true" || *text == "1") return true;
    if (*text == "false" || *text == "0") return false;
  }
  if (IsNothing()) return false;
  throw CannotConvert(*this, "a flag");
}

int64_t Value::ToInteger() const {
  if (auto* number = Get<int64_t>()) return *number;
  // The bound lies just under 2^63, beyond which the cast is undefined. NaN fails the comparison
  // too and ends in the throw. Fractions are cut off: 2.7 gives 2, -2.7 gives -2.
  if (auto* number = Get<double>(); number && std::abs(*number) < 9.2e18) return int64_t(*number);
  if (auto* flag = Get<bool>()) return *flag;
  if (auto* text = Get<std::string>())
    if (auto number = ReadNumber<int64_t>(*text)) return *number;
  throw CannotConvert(*this, "a whole number");
}

double Value::ToNumber() const {
  if (auto* number = Get<double>()) return *number;
  if (auto* number = Get<int64_t>()) return double(*number);
  if (auto* text = Get<std::string>())
    if (auto number = ReadNumber<double>(*text)) return *number;
  throw CannotConvert(*this, "a number");
}

std::string Value::ToText() const {
  if (auto* text = Get<std::string>()) return *text;
  if (auto* number = Get<int64_t>()) return std::to_string(*number);
  if (auto* flag = Get<bool>()) return *flag ? "true" : "false";
  if (auto* number = Get<double>()) {
    char buffer[32];
    // Writes the shortest text that reads back as the same double, such as 0.1; that takes at most
    // 24 characters, so the buffer is large enough.
    return {buffer, std::to_chars(buffer, buffer + sizeof buffer, *number).ptr};
  }
  if (IsNothing()) return {};
  throw CannotConvert(*this, "text");
}

Entity* Value::ToEntity() const {
  if (IsNothing()) return nullptr;
  if (auto* entity = Get<Live<Entity>>()) return entity->GetUntilDeleted();
  throw CannotConvert(*this, "a scene object");
}

const Values& Value::ToList() const {
  if (auto* list = Get<std::shared_ptr<Values>>()) return **list;
  throw CannotConvert(*this, "a list");
}

void Value::ToNumbers(float* numbers, size_t count) const {
  Values parts;
  if (auto* text = Get<std::string>()) {
    // A run of spaces and commas is one separator, so "1, 2,3" gives three parts. The last part
    // has no separator after it and ends at the text's size.
    for (size_t start = 0; (start = text->find_first_not_of(" ,", start)) != text->npos;) {
      size_t end = std::min(text->find_first_of(" ,", start), text->size());
      parts.push_back(text->substr(start, end - start));
      start = end;
    }
  } else {
    parts = ToList();
  }
  if (parts.size() != count) throw CannotConvert(*this, std::to_string(count) + " numbers");
  // A part that isn't a number throws with the ones before it already written.
  for (size_t i = 0; i < count; ++i) numbers[i] = float(parts[i].ToNumber());
}

int64_t ReadEnumerator(const Value& value, const char* names) {
  auto* name = value.Get<std::string>();
  // Numbers, also those given as text, are taken as they are, without a check against the names.
  if (!name || ReadNumber<int64_t>(*name)) return value.ToInteger();
  // "... kValues = {Colour::Red, Colour::Green, (Colour)2, ...}]"
  std::string_view list = names;
  list.remove_prefix(std::min(list.rfind('{') + 1, list.size()));
  std::string wanted = LowerCase(*name);
  for (int64_t number = 0; !list.empty(); ++number) {
    std::string_view entry = list.substr(0, list.find_first_of(",}"));
    // Drops the entry and the ", " after it, or the closing "}]", which empties the list and ends
    // the loop. The place in the list is the result: "green" misses Colour::Red at 0 and matches
    // Colour::Green at 1.
    list.remove_prefix(std::min(entry.size() + 2, list.size()));
    if (size_t scope = entry.rfind(':'); scope != entry.npos) entry.remove_prefix(scope + 1);
    if (LowerCase(entry) == wanted) return number;
  }
  throw CannotConvert(value, "one of the names that may stand here");
}

Color Convert<Color>::From(const Value& value) {
  auto* text = value.Get<std::string>();
  // The space decides: "1 0 0 1" is read as four numbers, as a list is, while text without a space
  // goes to the style's reader.
  return text && text->find(' ') == text->npos ? Style::ReadColor(*text) : ConvertNumbers<Color, 4>::From(value);
}

Ref<Record> FindAsset(std::string_view path, const std::type_info& type) { return Content().Load(path, type); }
