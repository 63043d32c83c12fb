/*
 * Turns the objects that hold the player's state into a map of texts, so that two readings can be
 * compared field by field. ReadPlayerState finds each holder by its class name and reads the
 * listed members at their offsets; StateText makes a text of each value, going into lists.
 * ChangedSince takes a new reading and holds it against an earlier one.
 */
#include "player_state.h"

#include "engine/members.h"
#include "foundation/flag_set.h"
#include "net/protocol/schema.h"

namespace {

const char* const kStateHolders[] = {"AccountData", "GuildData", "FriendData"};

std::string StateText(const Value& value) {
  if (auto* record = value.Get<Ref<Record>>()) {
    if (auto* message = dynamic_cast<const Protocol::Message*>(record->get())) return Print(*message);
    std::string bits;
    if (auto* flags = dynamic_cast<const FlagSet*>(record->get()))
      for (size_t i = 0; i < flags->Length(); ++i) bits += flags->Get(i) ? '1' : '0';
    return bits;
  }
  if (value.Get<Pointer>() || value.Get<Live<Entity>>()) return "";  // a table row or a screen
  if (!value.Get<std::shared_ptr<Values>>()) return value.ToText();
  std::string entries;
  // Entries "1" and "2" give "1,2,", which stays different from the "12," of a single entry.
  for (const Value& entry : value.ToList()) entries += StateText(entry) + ",";
  return entries;
}

}  // namespace

PlayerState ReadPlayerState() {
  PlayerState state;
  for (const char* name : kStateHolders) {
    const ClassInfo* info = FindClass(name);
    const Value holder = info ? info->Instance() : Value();
    // A class that isn't found or has no instance adds no keys at all.
    if (holder.IsNothing()) continue;
    const Pointer* plain = holder.Get<Pointer>();
    const void* address = plain ? plain->address : holder.ToEntity();
    for (const MemberInfo& member : info->members())
      if (address && member.field)
        state[std::string(name) + "." + member.name] =
            StateText(member.field->read(static_cast<const char*>(address) + member.offset));
  }
  return state;
}

std::string ChangedSince(const PlayerState& before) {
  std::string changed;
  // A key that is missing from either reading is passed over, so a holder that came or went in
  // between doesn't count as a change.
  for (const auto& [name, value] : ReadPlayerState())
    if (const std::string* old = Find(before, name); old && *old != value) changed += name + " ";
  return changed;
}
