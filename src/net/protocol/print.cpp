/*
 * Turns a message into one line of text by walking its field table. Printer appends to a single
 * string: Put for a message passes each value to the Put for its type, and that leads back to the
 * first for nested messages. Output stops growing soon after the limit, and Print makes the final
 * cut.
 */
#include "net/protocol/schema.h"

namespace Protocol {

namespace {

// A frame can hold thousands of records; the log needs no more than tells what came.
constexpr size_t kLongestLine = 16'384;

class Printer {
 public:
  void Put(const Message& message) {
    out += std::string(message.Info().name) + " {";
    const size_t start = out.size();
    for (const FieldInfo& field : message.Info().fields) {
      auto put = [&](const auto& value) {
        // This leaves the lambda alone: the loop still visits the remaining fields, but they add
        // nothing. One long text can still overshoot the limit, as it is checked before a value
        // and not within it.
        if (out.size() > kLongestLine) return;
        out += (out.size() > start ? ", " : "") + std::string(field.name) + ": ";
        field.secret ? void(out += "(secret)") : Put(field, value);
      };
      // The place holds a CarriedMessage here, not the plain Ref that Visit would take it for.
      if (field.label == Label::Carried) {
        if (auto carried = ReadCarried(message, field)) put(carried);
        continue;
      }
      Visit(message, field, [&]<class T>(const T& value) {
        // A list repeats the field's name for each entry, as in "n: 1, n: 2", and an empty one
        // prints nothing.
        if constexpr (requires { typename T::Base; })
          for (const auto& entry : value) put(entry);
        else if (field.label == Label::Required || !IsInitial(field, value))
          put(value);
      });
    }
    out += "}";
  }

  std::string out;

 private:
  static bool IsInitial(const FieldInfo& field, int64_t number) { return number == field.initial; }
  static bool IsInitial(const FieldInfo&, const std::string& text) { return text.empty(); }
  static bool IsInitial(const FieldInfo&, const Ref<Message>& message) { return !message; }

  void Put(const FieldInfo&, const Ref<Message>& message) { message ? Put(*message) : void(out += "nothing"); }

  void Put(const FieldInfo& field, const std::string& text) {
    out += '"';
    for (char letter : text) {
      // Room for a backslash, an x, two digits and the closing null. The cast below keeps a byte
      // such as 0xe9 from widening to a negative int, which would print as ffffffe9.
      char code[5];
      std::snprintf(code, sizeof code, "\\x%02x", uint8_t(letter));
      // Bytes from 0x80 up pass in Text, so UTF-8 stays readable, while a line break becomes \x0a
      // and can't split the log line.
      const bool plain = field.kind == Kind::Text && uint8_t(letter) >= ' ' && letter != '"' && letter != '\\';
      out += plain ? std::string_view(&letter, 1) : std::string_view(code);
    }
    out += '"';
  }

  template <std::integral T>
  void Put(const FieldInfo& field, T number) {
    // A number that the enumeration doesn't declare has an empty name and is printed as digits.
    const std::string_view name = field.enumeration ? field.enumeration->NameOf(int32_t(number)) : "";
    if (field.kind == Kind::Bool)
      out += number ? "true" : "false";
    else
      out += name.empty() ? std::to_string(number) : name;
  }
};

}  // namespace

std::string Print(const Message& message) {
  Printer printer;
  printer.Put(message);
  if (printer.out.size() > kLongestLine) printer.out.replace(kLongestLine, std::string::npos, "...");
  return printer.out;
}

}  // namespace Protocol
