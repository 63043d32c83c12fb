/*
 * Turns bytes into messages and back by following the schema's tables, with no code for single
 * message types. Decode sends a Reader forward through the bytes; it calls itself for inner
 * messages and adds up the memory that the result takes. Encode sends a Writer from the end of a
 * buffer to its front. Fields that the Reader can't place are kept as raw bytes in the message,
 * and the Writer puts them behind the known ones. A failure at any depth sets the reason where it
 * arises and returns false all the way up.
 */
#include "net/protocol/codec.h"

#include <bit>

#include "net/protocol/schema.h"

namespace Protocol {

namespace {

// The order matters: it yields the wire format's numbers 0 to 5, which are compared with the low
// three bits of a key.
enum WireType : uint32_t { kVarint, kFixed64, kLength, kGroupStart, kGroupEnd, kFixed32 };

// The limit for the decoded size of a frame, far above that of real ones.
constexpr size_t kMostMemory = 8 << 20;
// Of unknown groups. What the schema knows nests as deeply as the schema does, which has no message within itself.
constexpr int kMostNesting = 32;

// The reason of a failure, out of the way of the code that succeeds.
[[gnu::cold, gnu::noinline]] bool Fail(std::string& reason, const char* what, const MessageInfo& info,
                                       const FieldInfo* field = nullptr) {
  reason = info.name;
  if (field) reason += std::string(".") + field->name;
  reason += what;
  return false;
}

[[gnu::cold, gnu::noinline]] bool Undeclared(std::string& reason, int32_t value, const MessageInfo& info,
                                             const FieldInfo& field) {
  Fail(reason, " holds ", info, &field);
  reason += std::to_string(value) + std::string(", which ") + field.enumeration->name + " doesn't declare";
  return false;
}

class Reader {
 public:
  explicit Reader(std::string& reason) : m_reason(reason) {}

  bool Read(const char* at, const char* end, Message& message, const MessageInfo& info) {
    while (at < end) {
      const char* start = at;
      uint64_t key, value;
      if (!ReadVarint(at, end, key)) return Fail(m_reason, " ends within a number", info);
      // The tag lies above the three bits of the wire type: key 18 is tag 2 with type 2, a length.
      const FieldInfo* field = info.Find(key >> 3);
      if (!field || !Accepts(message, *field, key)) {
        if (!Skip(at, end, key)) return Fail(m_reason, " has a field that can't be read", info);
        // The bytes from `start` on include the key, so the field can be sent again unchanged.
        // They are counted before they are copied.
        if (!Grow(at - start, info)) return false;
        message.GetExtensionObject(true)->append(start, at);
        continue;
      }
      if (!ReadVarint(at, end, value)) return Fail(m_reason, " ends within a number", info, field);
      // Relies on the order of Kind: for those before Text the number just read is the value, for
      // the others it is the length of the bytes that follow.
      if (field->kind < Kind::Text) {
        if (!SetNumber(message, info, *field, value)) return false;
        continue;
      }
      // Compares with what is left, since a huge length added to `at` would overflow the pointer.
      if (value > size_t(end - at)) return Fail(m_reason, " is longer than its message", info, field);
      if (field->kind == Kind::Message) {
        Message* inner = Open(message, *field);
        // The inner message gets its own end and can't read into its neighbour. `at` is passed by
        // value, so it is moved on below.
        if (!inner || !Read(at, at + value, *inner, *field->message)) return false;
      } else if (!SetText(message, info, *field, std::string_view(at, value))) {
        return false;
      }
      at += value;
    }
    return true;
  }

 private:
  // The sum covers the whole decoding, inner messages included, and doesn't shrink when a later
  // value replaces an earlier one.
  bool Grow(size_t bytes, const MessageInfo& info) {
    m_memory += bytes;
    return m_memory <= kMostMemory || Fail(m_reason, " takes too much memory", info);
  }

  static bool ReadVarint(const char*& at, const char* end, uint64_t& value) {
    if (at < end && uint8_t(*at) < 128) {
      value = uint8_t(*at++);
      return true;
    }
    // Each byte gives 7 bits, the lowest first, and a set high bit means that more follow: AC 02
    // is 44 + 2 * 128 = 300. The bound of 70 allows ten bytes and keeps the shift below 64.
    value = 0;
    for (int shift = 0; shift < 70 && at < end; shift += 7) {
      const uint8_t byte = *at++;
      value |= uint64_t(byte & 127) << shift;
      if (byte < 128) return true;
    }
    return false;
  }

  // What a field can't take is kept like an unknown one: another wire type, or a second message for an envelope.
  static bool Accepts(const Message& message, const FieldInfo& field, uint64_t key) {
    if (field.label == Label::Carried) {
      const auto& carried = Place<CarriedMessage>(message, field);
      // The same tag again is accepted; Open then merges it into the message already held.
      if (carried.message && carried.tag != field.tag) return false;
    }
    return key == field.key;
  }

  // Moves behind a field whose key has been read.
  static bool Skip(const char*& at, const char* end, uint64_t key, int nesting = 0) {
    uint64_t size = 0;
    // Tag 0 isn't valid, and a key has to fit into 32 bits.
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
        // A group has no length, so its fields are skipped one by one up to an end key with the
        // group's own tag. An end key with another tag makes the bytes unreadable.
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
  bool Put(Message& message, const MessageInfo& info, const FieldInfo& field, T value) {
    // A single field takes no memory beyond its message's, and the last value that arrives wins.
    // List entries are counted.
    if (field.label != Label::Repeated) {
      Place<T>(message, field) = value;
      return true;
    }
    Place<List<T>>(message, field).push_back(value);
    return Grow(sizeof value, info);
  }

  bool SetNumber(Message& message, const MessageInfo& info, const FieldInfo& field, uint64_t value) {
    switch (field.kind) {
      case Kind::Bool:
        Place<bool>(message, field) = value != 0;
        return true;
      case Kind::Enumeration:
        if (!field.enumeration->Declares(int32_t(value))) return Undeclared(m_reason, int32_t(value), info, field);
        [[fallthrough]];
      case Kind::Int32:
      case Kind::Uint32:
        // The low 32 bits are enough for negative numbers too: -1 arrives as 64 set bits, and the
        // 32 that are stored read as -1 again.
        return Put(message, info, field, uint32_t(value));
      default:
        return Put(message, info, field, value);
    }
  }

  // Assigning to an OptionalText marks it as given, so a text that arrived empty stays different
  // from one that is missing.
  bool SetText(Message& message, const MessageInfo& info, const FieldInfo& field, std::string_view text) {
    if (field.label == Label::Repeated)
      Place<List<std::string>>(message, field).emplace_back(text);
    else if (field.MayBeMissing())
      Place<OptionalText>(message, field) = text;
    else
      Place<std::string>(message, field) = text;
    return Grow(text.size() + (field.label == Label::Repeated ? sizeof(std::string) : 0), info);
  }

  // The message that a field's bytes go into: a new one, or the one that came before.
  Message* Open(Message& message, const FieldInfo& field) {
    if (field.label == Label::Repeated) {
      auto& list = Place<List<Ref<Message>>>(message, field);
      if (list.capacity() == 0) list.reserve(4);
      // When Make fails, a null remains as the last entry and Read gives up.
      list.push_back(Make(field));
      return list.back().get();
    }
    auto& place = field.label == Label::Carried ? Place<CarriedMessage>(message, field).message
                                                : Place<Ref<Message>>(message, field);
    // Accepts has made sure that no message of another field is held here, so changing the tag
    // can't relabel one.
    if (field.label == Label::Carried) Place<CarriedMessage>(message, field).tag = field.tag;
    // A message that is already there is kept, so a field that arrives twice is merged, not
    // replaced.
    if (!place) place = Make(field);
    return place.get();
  }

  Ref<Message> Make(const FieldInfo& field) {
    const MessageInfo& info = *field.message;
    // The limit is tested before the message is made, so bytes that ask for too many messages fail
    // without the allocation.
    return Ref<Message>(Grow(info.size + sizeof(Ref<Message>), info) ? info.make() : nullptr);
  }

  std::string& m_reason;
  size_t m_memory = 0;
};

// Writes from the end to the front, so that a message's length is known when its turn comes.
class Writer {
 public:
  explicit Writer(std::string& reason) : m_reason(reason) {}

  std::string_view Written() const { return {m_at, size_t(m_end - m_at)}; }

  // Writes a message, behind its length when a field holds it.
  bool Write(const Message& message, const MessageInfo& info, const FieldInfo* holder) {
    // What is already written belongs behind this message; the difference at the end is the
    // message's own length.
    const size_t behind = m_end - m_at;
    if (const std::string* unknown = message.GetExtensionObject()) WriteBytes(*unknown);
    if (info.own_fields < info.fields.size()) {
      // The fields from own_fields on are the envelope's and share one place, so any of them will
      // do to reach it. The tag tells which one is set.
      const auto& carried = Place<CarriedMessage>(message, info.fields.back());
      if (carried.message && !WriteMessage(info, *info.Find(carried.tag), carried.message.get())) return false;
    }
    const FieldInfo* first = info.fields.data();
    const FieldInfo* field = first + info.own_fields;
    // WriteNumbers stops at the first field or right behind one that isn't a plain number; that
    // one is written here, and the loop goes on in front of it.
    while ((field = WriteNumbers(message, first, field)) != first) {
      --field;
      if (field->label == Label::Repeated ? !WriteList(message, info, *field) : !WriteField(message, info, *field))
        return false;
    }
    // Needs no Reserve: the last WriteNumbers left room for this number.
    if (holder) WriteNumber(*holder, m_end - m_at - behind);
    return true;
  }

 private:
  // Room for the longest key and the longest number.
  static constexpr size_t kNumber = 20;

  // Has to come before m_at moves. It may change the buffer, so a pointer into it from before the
  // call is no longer good.
  void Reserve(size_t bytes) {
    if (bytes > size_t(m_at - m_start)) Enlarge(bytes);
  }

  void Enlarge(size_t bytes) {
    // Doubling keeps the copies few: when 5000 bytes are needed, a buffer of 4096 becomes one of
    // 13192. The written bytes go to its end, as the free space must be in front.
    const size_t written = m_end - m_at, size = 2 * (m_end - m_start) + bytes;
    std::unique_ptr<char[]> space(new char[size]);
    std::memcpy(space.get() + size - written, m_at, written);
    m_large = std::move(space);
    m_start = m_large.get();
    m_end = m_start + size;
    m_at = m_end - written;
  }

  void WriteBytes(std::string_view bytes) {
    // The extra room is for the length and key that WriteText adds next.
    Reserve(bytes.size() + kNumber);
    m_at -= bytes.size();
    std::memcpy(m_at, bytes.data(), bytes.size());
  }

  // Puts a number in front of `at` and returns where it begins.
  static char* Put(char* at, uint64_t value) {
    if (value < 128) {
      *--at = char(value);
      return at;
    }
    if (value < 128 * 128) {
      *--at = char(value >> 7);
      *--at = char(value | 128);
      return at;
    }
    // Seven bits go into a byte, rounded up: 20000 has 15 bits and takes 3 bytes. They are filled
    // in forwards from the new start.
    char* start = at -= (std::bit_width(value) + 6) / 7;
    for (; value > 127; value >>= 7) *at++ = char(value | 128);
    *at = char(value);
    return start;
  }

  // The value goes in first because the key has to stand in front of it.
  void WriteNumber(const FieldInfo& field, uint64_t value) { m_at = Put(Put(m_at, value), field.key); }

  static uint64_t Number(const Message& message, const FieldInfo& field) {
    if (field.kind == Kind::Uint32) return Place<uint32_t>(message, field);  // as most are
    // Negative numbers are widened with their sign, so -1 takes ten bytes.
    if (field.kind == Kind::Int32) return uint64_t(int64_t(Place<int32_t>(message, field)));
    // Whatever isn't a Bool is read as 64 bits here, so enumerations must not be counted in
    // `numbers`.
    return field.kind == Kind::Bool ? Place<bool>(message, field) : Place<uint64_t>(message, field);
  }

  // Writes the plain numbers in front of a field, returns where they begin and leaves room for one number more. Nearly
  // all of a battle is numbers.
  const FieldInfo* WriteNumbers(const Message& message, const FieldInfo* first, const FieldInfo* field) {
    Reserve((field - first + 1) * kNumber);
    char* at = m_at;
    // field[-1].numbers is the length of the run of plain numbers that ends with that field. In
    // front of the first field there is none to ask.
    for (size_t left = field == first ? 0 : field[-1].numbers; left > 0; --left) {
      --field;
      const uint64_t value = Number(message, *field);
      // A zero is left out unless the field is required.
      if (value || field->label == Label::Required) at = Put(Put(at, value), field->key);
    }
    m_at = at;
    return field;
  }

  void WriteText(const FieldInfo& field, std::string_view text) {
    WriteBytes(text);
    WriteNumber(field, text.size());
  }

  bool WriteMessage(const MessageInfo& info, const FieldInfo& field, const Message* message) {
    if (!message) return Fail(m_reason, " holds an empty reference", info, &field);
    return Write(*message, *field.message, &field);
  }

  bool WriteEnumeration(const MessageInfo& info, const FieldInfo& field, int32_t value) {
    // Refuses what the Reader would refuse as well.
    if (!field.enumeration->Declares(value)) return Undeclared(m_reason, value, info, field);
    Reserve(kNumber);
    WriteNumber(field, uint64_t(int64_t(value)));
    return true;
  }

  bool WriteField(const Message& message, const MessageInfo& info, const FieldInfo& field) {
    if (field.kind == Kind::Enumeration) {
      const int32_t value = Place<int32_t>(message, field);
      // An optional enumeration is left out at its initial value, which needn't be zero.
      return (field.label == Label::Optional && value == field.initial) || WriteEnumeration(info, field, value);
    }
    if (field.kind == Kind::Message) {
      const Message* inner = Place<Ref<Message>>(message, field).get();
      return !inner || WriteMessage(info, field, inner);
    }
    // An OptionalText is sent even when empty, provided it was given; a plain text is left out
    // when empty.
    if (field.MayBeMissing()) {
      if (const OptionalText& text = Place<OptionalText>(message, field); text.HasValue()) WriteText(field, text);
    } else if (const auto& text = Place<std::string>(message, field); !text.empty()) {
      WriteText(field, text);
    }
    return true;
  }

  template <class T, class Write>
  static bool Backwards(const Message& message, const FieldInfo& field, Write&& write) {
    const auto& list = Place<List<T>>(message, field);
    // The last entry is written first, so the list reads in its own order.
    for (size_t i = list.size(); i-- > 0;)
      if (!write(list.data()[i])) return false;
    return true;
  }

  bool WriteList(const Message& message, const MessageInfo& info, const FieldInfo& field) {
    auto number = [&](auto value) {
      Reserve(kNumber);
      // Widens by the entry's own type: an int32_t of -1 keeps its sign, a uint32_t of 4294967295
      // stays positive. Zeros are written too, or the list would lose entries.
      WriteNumber(field, uint64_t(int64_t(value)));
      return true;
    };
    switch (field.kind) {
      case Kind::Uint32:
        return Backwards<uint32_t>(message, field, number);
      case Kind::Int32:
        return Backwards<int32_t>(message, field, number);
      case Kind::Int64:
      case Kind::Uint64:
        return Backwards<uint64_t>(message, field, number);
      case Kind::Enumeration:
        return Backwards<int32_t>(message, field, [&](int32_t value) { return WriteEnumeration(info, field, value); });
      case Kind::Message:
        return Backwards<Ref<Message>>(
            message, field, [&](const Ref<Message>& entry) { return WriteMessage(info, field, entry.get()); });
      default:
        return Backwards<std::string>(message, field, [&](const std::string& text) {
          WriteText(field, text);
          return true;
        });
    }
  }

  std::string& m_reason;
  char m_small[4096];
  std::unique_ptr<char[]> m_large;
  // Messages of up to about 4 KB need no allocation. The pointers lead into the Writer itself, so
  // it must not be moved.
  char* m_start = m_small;
  char* m_end = m_small + sizeof m_small;
  char* m_at = m_end;
};

}  // namespace

bool Decode(std::string_view bytes, Message& message, std::string& reason) {
  return Reader(reason).Read(bytes.data(), bytes.data() + bytes.size(), message, message.Info());
}

bool Encode(const Message& message, std::string& bytes, std::string& reason) {
  Writer writer(reason);
  if (!writer.Write(message, message.Info(), nullptr)) return false;
  // The view points into the writer's buffer and is copied before the writer goes. A failure
  // returns earlier and leaves `bytes` alone.
  bytes += writer.Written();
  return true;
}

}  // namespace Protocol
