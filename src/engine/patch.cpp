#include "engine/patch.h"

#include <dlfcn.h>
#include <link.h>

#include "engine/log.h"

// An entry is a jump that belongs to one operation for good, since callers may keep a pointer to it. While the
// operation is replaced it leads to a stand-in, and afterwards to the operation itself.
constexpr size_t kEntries = 16384, kEntrySize = 8;
extern "C" [[gnu::visibility("hidden")]] const char operation_entries[];
extern "C" [[gnu::visibility("hidden")]] void* operation_targets[kEntries];
void* operation_targets[kEntries];
// Each jump takes 6 bytes, padded to the 8 of kEntrySize, and reads its target from the same
// position in operation_targets. The repeat count has to equal kEntries.
asm(R"(
  .pushsection .text
  .balign 16
  .globl operation_entries
  .hidden operation_entries
operation_entries:
  .set operation_entry, 0
  .rept 16384
  jmp *operation_targets + 8 * operation_entry(%rip)
  .balign 8
  .set operation_entry, operation_entry + 1
  .endr
  .popsection
)");

namespace {

struct Replaced {
  void* replacement;
  // Kept for restoring and for later replacements, since a search by the original's address no
  // longer finds them once they are overwritten.
  std::vector<void**> slots;
};

std::unordered_map<void*, Replaced>& ReplacedFunctions() {
  static std::unordered_map<void*, Replaced> functions;
  return functions;
}

// Collects the slots of one relocation table that hold `function`. It reads beside variables, between them too.
[[gnu::no_sanitize("address")]] void CollectSlots(const dl_phdr_info& object, const ElfW(Rela) * table, size_t bytes,
                                                  void* function, std::vector<void**>& slots) {
  for (auto* entry = table; entry < table + bytes / sizeof *table; ++entry) {
    auto type = ELF64_R_TYPE(entry->r_info);
    if (type != R_X86_64_JUMP_SLOT && type != R_X86_64_GLOB_DAT && type != R_X86_64_64) continue;
    auto** slot = reinterpret_cast<void**>(object.dlpi_addr + entry->r_offset);
    // The slot's present value decides, so imports have to be bound before the search; a lazy one
    // doesn't hold the address until its first call.
    if (*slot == function) slots.push_back(slot);
  }
}

// Every place of the program through which `function` is reached: calls, addresses taken, virtual tables.
std::vector<void**> SlotsOf(void* function) {
  struct Search {
    void* function;
    std::vector<void**> slots;
  } search{function, {}};
  dl_iterate_phdr(
      [](dl_phdr_info* object, size_t, void* data) {
        auto& search = *static_cast<Search*>(data);
        const ElfW(Dyn)* dynamic = nullptr;
        for (int i = 0; i < object->dlpi_phnum; ++i)
          if (object->dlpi_phdr[i].p_type == PT_DYNAMIC)
            dynamic = reinterpret_cast<const ElfW(Dyn)*>(object->dlpi_addr + object->dlpi_phdr[i].p_vaddr);
        const ElfW(Rela)* jumps = nullptr, *others = nullptr;
        size_t jump_bytes = 0, other_bytes = 0;
        // Tags come in any order, so all four are gathered before use. The pointers are taken as
        // absolute, as glibc leaves them after loading, without adding dlpi_addr.
        for (; dynamic && dynamic->d_tag != DT_NULL; ++dynamic) {
          auto* table = reinterpret_cast<const ElfW(Rela)*>(dynamic->d_un.d_ptr);
          if (dynamic->d_tag == DT_JMPREL) jumps = table;
          if (dynamic->d_tag == DT_PLTRELSZ) jump_bytes = dynamic->d_un.d_val;
          if (dynamic->d_tag == DT_RELA) others = table;
          if (dynamic->d_tag == DT_RELASZ) other_bytes = dynamic->d_un.d_val;
        }
        // Objects whose slots turn read-only after the start are not ours and never call the game's code.
        for (int i = 0; i < object->dlpi_phnum; ++i)
          if (object->dlpi_phdr[i].p_type == PT_GNU_RELRO) return 0;
        if (jumps) CollectSlots(*object, jumps, jump_bytes, search.function, search.slots);
        if (others) CollectSlots(*object, others, other_bytes, search.function, search.slots);
        return 0;
      },
      &search);
  return search.slots;
}

struct PlacedReplacement {
  const ClassInfo* owner = nullptr;
  const MemberInfo* operation = nullptr;
  void* original = nullptr;
  Replacement run;
};

// A replacement that runs. When it fails after the original has done its work, that isn't done again.
struct Running {
  explicit Running(void* original);
  ~Running();
  void* original;
  std::optional<Value> result;  // of the original, or what it threw
  std::exception_ptr failure;
  // The call this one is nested in; it becomes the running one again when this ends, even by an
  // exception.
  Running* around;
};
Running* running = nullptr;

Running::Running(void* original) : original(original), around(std::exchange(running, this)) {}
Running::~Running() { running = around; }

std::unordered_map<const Signature*, std::vector<PlacedReplacement>>& Placed() {
  static std::unordered_map<const Signature*, std::vector<PlacedReplacement>> placed;
  return placed;
}

// The operations that have ever been replaced, in the order of their entries.
std::vector<void*>& Entered() {
  static std::vector<void*> originals;
  return originals;
}

// Entries are never given back, so an operation that is replaced again finds its old one.
size_t EntryOf(void* original) {
  std::vector<void*>& entered = Entered();
  const size_t number = size_t(std::ranges::find(entered, original) - entered.begin());
  if (number == kEntries) throw Error("too many operations have been replaced");
  if (number == entered.size()) entered.push_back(original);
  return number;
}

// Pointers to the entry that callers have kept lead to the original from here on. Clearing comes
// last, as it wipes the address needed before.
void Restore(PlacedReplacement& placed) {
  RestoreFunction(placed.original);
  operation_targets[EntryOf(placed.original)] = placed.original;
  placed = {};
}

const MemberInfo& OperationOf(const ClassInfo& owner, std::string_view name) {
  const MemberInfo* member = owner.Find(name);
  if (!member || !member->signature) throw Error(std::string(owner.name()) + " has no operation " + std::string(name));
  return *member;
}

// The bits hold a plain address, not a virtual table offset, so an original is reached even while
// its slots are overwritten.
Value CallAt(void* address, const MemberInfo& operation, void* self, std::span<const Value> arguments) {
  return operation.signature->call({uintptr_t(address), 0}, self, arguments);
}

}  // namespace

void* AddressOf(const ClassInfo& owner, const MemberInfo& operation) {
  if (operation.is_static || !operation.operation.IsVirtual())
    return reinterpret_cast<void*>(operation.operation.address);
  auto* table = static_cast<char*>(dlsym(RTLD_DEFAULT, (std::string("_ZTV") + owner.type().name()).c_str()));
  if (!table) throw Error(std::string(owner.name()) + " has no virtual table of its own");
  // A virtual operation's address is 1 plus its byte offset among the table's functions, which
  // follow two other words. The third function has 17, so it is read at 16 + 17 - 1 = 32.
  void* address = *reinterpret_cast<void**>(table + 2 * sizeof(void*) + operation.operation.address - 1);
  // A replaced slot holds the jump entry; without this way back, a second replacement would take
  // the entry for the original.
  for (auto& [original, replaced] : ReplacedFunctions())
    if (replaced.replacement == address) return original;
  return address;
}

OperationBits Current(OperationBits operation) {
  // Virtual operations stay as they are, since they are looked up in tables whose slots are
  // overwritten themselves.
  if (operation.IsVirtual() || ReplacedFunctions().empty()) return operation;
  auto place = ReplacedFunctions().find(reinterpret_cast<void*>(operation.address));
  if (place != ReplacedFunctions().end()) operation.address = uintptr_t(place->second.replacement);
  return operation;
}

OperationBits Original(OperationBits operation) {
  // For an address below the entries the unsigned difference wraps to a huge number, so one
  // comparison rejects both sides. An address 24 bytes in gives entry 3.
  const size_t number = (operation.address - uintptr_t(operation_entries)) / kEntrySize;
  if (!operation.IsVirtual() && number < Entered().size()) operation.address = uintptr_t(Entered()[number]);
  return operation;
}

void ReplaceFunction(void* function, void* replacement) {
  auto [place, is_new] = ReplacedFunctions().try_emplace(function);
  if (is_new) place->second.slots = SlotsOf(function);
  place->second.replacement = replacement;
  for (void** slot : place->second.slots) *slot = replacement;
}

void RestoreFunction(void* function) {
  auto place = ReplacedFunctions().find(function);
  if (place == ReplacedFunctions().end()) return;
  for (void** slot : place->second.slots) *slot = function;
  ReplacedFunctions().erase(place);
}

void ReplaceOperation(const ClassInfo& owner, std::string_view name, Replacement replacement) {
  const MemberInfo& operation = OperationOf(owner, name);
  void* original = AddressOf(owner, operation);
  auto& places = Placed()[operation.signature];
  places.resize(operation.signature->stand_ins.size());
  auto place = std::ranges::find(places, original, &PlacedReplacement::original);
  if (place == places.end()) place = std::ranges::find(places, nullptr, &PlacedReplacement::original);
  if (place == places.end())
    throw Error("too many operations like " + std::string(owner.name()) + "." + std::string(name) + " are replaced");
  // This may throw, so it comes before the place is filled.
  const size_t entry = EntryOf(original);
  *place = {&owner, &operation, original, std::move(replacement)};
  // The target is set before the slots lead to the entry, or a call through a new entry would jump
  // to null.
  operation_targets[entry] = operation.signature->stand_ins[size_t(place - places.begin())];
  ReplaceFunction(original, const_cast<char*>(operation_entries) + entry * kEntrySize);
}

void RestoreOperation(const ClassInfo& owner, std::string_view name) {
  const MemberInfo& operation = OperationOf(owner, name);
  void* original = AddressOf(owner, operation);
  for (PlacedReplacement& placed : Placed()[operation.signature])
    if (placed.original == original) Restore(placed);
}

void RestoreAllOperations() {
  for (auto& [signature, places] : Placed())
    for (PlacedReplacement& placed : places)
      if (placed.original) Restore(placed);
}

Value CallOriginal(const ClassInfo& owner, std::string_view name, void* self, std::span<const Value> arguments) {
  const MemberInfo& operation = OperationOf(owner, name);
  void* address = AddressOf(owner, operation);
  // Only the innermost running replacement is told, and only if it replaces this same operation.
  Running* within = running && running->original == address ? running : nullptr;
  try {
    Value result = CallAt(address, operation, self, arguments);
    if (within) within->result = result;
    return result;
  } catch (...) {
    if (within) within->failure = std::current_exception();
    throw;
  }
}

Value RunReplacement(const Signature& signature, size_t stand_in, void* self, Values arguments,
                     void (*check)(const Value&)) {
  PlacedReplacement placed = Placed()[&signature][stand_in];  // a copy: the replacement may take itself out
  Running call(placed.original);
  try {
    Value result = placed.run(self, arguments);
    // A check that throws is handled like a failure of the replacement itself.
    check(result);
    return result;
  } catch (...) {
    // The original's own exception passes to the caller unreported, as it would without a
    // replacement.
    if (call.failure) std::rethrow_exception(call.failure);
    ReportFailure(std::string("replaced ") + placed.owner->name() + "." + placed.operation->name);
    // If the original has already returned, its latest result stands; if it was never called, it
    // runs now.
    return call.result ? *call.result : CallAt(placed.original, *placed.operation, self, arguments);
  }
}
