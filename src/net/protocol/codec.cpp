#include "net/protocol/codec.h"

#include "net/protocol/schema.h"

namespace Protocol {

namespace {

enum WireType : uint32_t { kVarint, kFixed64, kLength, kGroupStart, kGroupEnd, kFixed32 };

// Far above what the schema nests and what a frame's real content grows to.
constexpr int kMostNesting = 64;
constexpr size_t kMostMemory = 8 << 20;

std::string Where(const MessageInfo& info, const FieldInfo& field) { return std::string(info.name) + "." + field.name; }

class Reader {
 public:
  explicit Reader(std::string& reason) : m_reason(reason) {}

  bool Read(const char* at, const char* end, Message& message, const MessageInfo& info, int nesting) {
    if (nesting > kMostNesting) return Fail(std::string(info.name) + " is nested too deeply");
    while (at < end) {
      const char* start = at;
      uint64_t key;
      if (!ReadVarint(at, end, key)) return Fail(std::string(info.name) + " ends within a number");
      const uint32_t wire = key & 7;
      const FieldInfo* field = key >> 3 < info.places.size() ? info.Find(uint32_t(key >> 3)) : nullptr;
      if (!field || wire != (field->kind >= Kind::Text ? kLength : kVarint)) {
        if (!Skip(at, end, key, 0)) return Fail(std::string(info.name) + " has a field that can't be read");
        if (!Grow(at - start)) return false;
        message.GetExtensionObject(true)->append(start, at);
        continue;
      }
      uint64_t value;
      if (!ReadVarint(at, end, value)) return Fail(Where(info, *field) + " ends within a number");
      if (wire == kVarint) {
        if (!SetNumber(message, info, *field, value)) return false;
        continue;
      }
      if (value > size_t(end - at)) return Fail(Where(info, *field) + " is longer than its message");
      if (field->kind == Kind::Message) {
        Message* inner = Open(message, *field);
        if (!inner || !Read(at, at + value, *inner, *field->message, nesting + 1)) return false;
      } else if (!SetText(message, *field, std::string_view(at, value))) {
        return false;
      }
      at += value;
    }
    return true;
  }

 private:
  bool Fail(std::string reason) {
    m_reason = std::move(reason);
    return false;
  }

  bool Grow(size_t bytes) {
    m_memory += bytes;
    return m_memory <= kMostMemory || Fail("the message takes too much memory");
  }

  static bool ReadVarint(const char*& at, const char* end, uint64_t& value) {
    value = 0;
    for (int shift = 0; shift < 70 && at < end; shift += 7) {
      const uint8_t byte = *at++;
      value |= uint64_t(byte & 127) << shift;
      if (byte < 128) return true;
    }
    return false;
  }

  // Moves behind a field whose key has been read.
  static bool Skip(const char*& at, const char* end, uint64_t key, int nesting) {
    uint64_t size = 0;
    if (key >> 3 == 0 || key >> 32) return false;
    switch (key & 7) {
      case kVarint:
        return ReadVarint(at, end, size);
      case kFixed64:
        size = 8;
        break;
      case kLength:
        if (!ReadVarint(at, end, size)) return false;
        break;
      case kGroupStart:
        while (nesting < kMostNesting) {
          uint64_t inner;
          if (!ReadVarint(at, end, inner)) return false;
          if ((inner & 7) == kGroupEnd) return inner >> 3 == key >> 3;
          if (!Skip(at, end, inner, nesting + 1)) return false;
        }
        return false;
      case kFixed32:
        size = 4;
        break;
      default:
        return false;
    }
    if (size > size_t(end - at)) return false;
    at += size;
    return true;
  }

  template <class T>
  bool Put(Message& message, const FieldInfo& field, T value) {
    if (field.label != Label::Repeated) {
      Place<T>(message, field) = value;
      return true;
    }
    Place<List<T>>(message, field).push_back(value);
    return Grow(sizeof value);
  }

  bool SetNumber(Message& message, const MessageInfo& info, const FieldInfo& field, uint64_t value) {
    switch (field.kind) {
      case Kind::Bool:
        Place<bool>(message, field) = value != 0;
        return true;
      case Kind::Enumeration:
        if (!field.enumeration->Declares(int32_t(value)))
          return Fail(Where(info, field) + ": " + field.enumeration->name + " has no value " +
                      std::to_string(int32_t(value)));
        [[fallthrough]];
      case Kind::Int32:
      case Kind::Uint32:
        return Put(message, field, uint32_t(value));
      default:
        return Put(message, field, value);
    }
  }

  bool SetText(Message& message, const FieldInfo& field, std::string_view text) {
    if (field.label == Label::Repeated)
      Place<List<std::string>>(message, field).emplace_back(text);
    else if (field.kind == Kind::Text && field.label == Label::Optional)
      Place<std::string>(message, field) = text;
    else
      Place<Text>(message, field) = text;
    return Grow(text.size() + (field.label == Label::Repeated ? sizeof(std::string) : 0));
  }

  // The message that a field's bytes go into: a new one, or the one that came before.
  Message* Open(Message& message, const FieldInfo& field) {
    if (field.label != Label::Repeated)
      if (Message* there = Place<Ref<Message>>(message, field).get()) return there;
    if (!Grow(field.message->size + sizeof(Ref<Message>))) return nullptr;
    Ref<Message> made(field.message->make());
    if (field.label == Label::Repeated)
      Place<List<Ref<Message>>>(message, field).push_back(made);
    else
      Place<Ref<Message>>(message, field) = made;
    return made.get();
  }

  std::string& m_reason;
  size_t m_memory = 0;
};

// Writes from the end to the front, so that a message's length is known when its turn comes.
class Writer {
 public:
  explicit Writer(std::string& reason) : m_reason(reason), m_space(512, '\0'), m_at(m_space.size()) {}

  std::string_view Written() const { return std::string_view(m_space).substr(m_at); }

  bool Write(const Message& message, const MessageInfo& info, int nesting) {
    if (nesting > kMostNesting) return Fail(std::string(info.name) + " is nested too deeply");
    if (const std::string* unknown = message.GetExtensionObject()) WriteBytes(*unknown);
    for (size_t i = info.fields.size(); i-- > 0;)
      if (!WriteField(message, info, info.fields[i], nesting)) return false;
    return true;
  }

 private:
  bool Fail(std::string reason) {
    m_reason = std::move(reason);
    return false;
  }

  void Reserve(size_t bytes) {
    if (bytes <= m_at) return;
    const size_t more = m_space.size() + bytes;
    m_space.insert(0, more, '\0');
    m_at += more;
  }

  void WriteBytes(std::string_view bytes) {
    Reserve(bytes.size());
    m_at -= bytes.size();
    std::memcpy(&m_space[m_at], bytes.data(), bytes.size());
  }

  void WriteVarint(uint64_t value) {
    char bytes[10];
    size_t count = 0;
    for (; value > 127; value >>= 7) bytes[count++] = char(value | 128);
    bytes[count++] = char(value);
    WriteBytes({bytes, count});
  }

  void WriteKey(const FieldInfo& field, WireType wire) { WriteVarint(uint64_t(field.tag) << 3 | wire); }

  void WriteText(const FieldInfo& field, std::string_view text) {
    WriteBytes(text);
    WriteVarint(text.size());
    WriteKey(field, kLength);
  }

  bool WriteMessage(const FieldInfo& field, const Message* message, int nesting) {
    if (!message) return Fail(std::string(field.name) + " holds an empty reference");
    const size_t end = m_space.size() - m_at;
    if (!Write(*message, *field.message, nesting + 1)) return false;
    WriteVarint(m_space.size() - m_at - end);
    WriteKey(field, kLength);
    return true;
  }

  bool WriteNumber(const MessageInfo& info, const FieldInfo& field, uint64_t value) {
    if (field.kind == Kind::Enumeration && !field.enumeration->Declares(int32_t(value)))
      return Fail(Where(info, field) + ": " + field.enumeration->name + " has no value " +
                  std::to_string(int32_t(value)));
    WriteVarint(value);
    WriteKey(field, kVarint);
    return true;
  }

  template <class T>
  bool WriteNumbers(const Message& message, const MessageInfo& info, const FieldInfo& field) {
    if (field.label != Label::Repeated) {
      const T value = Place<T>(message, field);
      return (field.label == Label::Optional && value == T(field.initial)) || WriteNumber(info, field, value);
    }
    const auto& list = Place<List<T>>(message, field);
    for (size_t i = list.size(); i-- > 0;)
      if (!WriteNumber(info, field, list[i])) return false;
    return true;
  }

  bool WriteField(const Message& message, const MessageInfo& info, const FieldInfo& field, int nesting) {
    switch (field.kind) {
      case Kind::Bool:
        if (field.label == Label::Optional && !Place<bool>(message, field)) return true;
        return WriteNumber(info, field, Place<bool>(message, field));
      case Kind::Enumeration:
      case Kind::Int32:
        return WriteNumbers<int32_t>(message, info, field);
      case Kind::Uint32:
        return WriteNumbers<uint32_t>(message, info, field);
      case Kind::Int64:
      case Kind::Uint64:
        return WriteNumbers<uint64_t>(message, info, field);
      case Kind::Text:
      case Kind::Bytes:
        if (field.label == Label::Repeated) {
          const auto& list = Place<List<std::string>>(message, field);
          for (size_t i = list.size(); i-- > 0;) WriteText(field, list[i]);
        } else if (field.kind == Kind::Text && field.label == Label::Optional) {
          if (const auto& text = Place<std::string>(message, field); !text.empty()) WriteText(field, text);
        } else if (const Text& text = Place<Text>(message, field); text.HasValue()) {
          WriteText(field, text);
        }
        return true;
      case Kind::Message:
        if (field.label == Label::Repeated) {
          const auto& list = Place<List<Ref<Message>>>(message, field);
          for (size_t i = list.size(); i-- > 0;)
            if (!WriteMessage(field, list[i].get(), nesting)) return false;
          return true;
        }
        const Message* inner = Place<Ref<Message>>(message, field).get();
        return !inner || WriteMessage(field, inner, nesting);
    }
    return true;
  }

  std::string& m_reason;
  std::string m_space;
  size_t m_at;
};

}  // namespace

bool Decode(std::string_view bytes, Message& message, std::string& reason) {
  return Reader(reason).Read(bytes.data(), bytes.data() + bytes.size(), message, message.Info(), 0);
}

bool Encode(const Message& message, std::string& bytes, std::string& reason) {
  Writer writer(reason);
  if (!writer.Write(message, message.Info(), 0)) return false;
  bytes += writer.Written();
  return true;
}

}  // namespace Protocol
