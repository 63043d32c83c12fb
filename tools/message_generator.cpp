// Writes the C++ side of the schema: message_generator SCHEMA_FOLDER OUTPUT_FOLDER
// For each .proto file a header with its enumerations and messages as plain structs and a source with the tables that
// the codec reads; for all of them messages.cpp. A file whose text stays the same isn't touched.
#include <google/protobuf/compiler/importer.h>
#include <google/protobuf/descriptor.h>
#include <google/protobuf/descriptor_database.h>
#include <google/protobuf/unknown_field_set.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <set>
#include <sstream>

using namespace google::protobuf;
using std::string;

namespace {

// Numbers of the options that options.proto declares.
constexpr int kPacketId = 50001;
// Any value but 0 marks the field: the table gets only true or false for it, while the packet id
// goes in as a number.
constexpr int kSecret = 50002;

// Ends the program on the spot. Files written before the failure stay, so the output folder can
// then hold new and old ones side by side.
[[noreturn]] void Fail(const string& text) {
  std::cerr << "message_generator: " << text << "\n";
  std::exit(1);
}

class ErrorPrinter : public compiler::MultiFileErrorCollector {
  void AddError(const string& file, int line, int column, const string& text) override {
    // The parser counts lines and columns from 0, editors from 1. An error about a whole file
    // comes with line -1 and is printed as 0.
    std::cerr << file << ":" << line + 1 << ":" << column + 1 << ": " << text << "\n";
  }
};

// The generator has no compiled code for the schema's own options, so protobuf keeps them as
// unknown fields, to be found by number. An option that is missing and one that is set to 0 both
// give 0. The option must be of a type that is sent as a varint.
uint64_t Option(const FieldDescriptor& field, int number) {
  const UnknownFieldSet& options = field.options().unknown_fields();
  for (int i = 0; i < options.field_count(); ++i)
    if (options.field(i).number() == number) return options.field(i).varint();
  return 0;
}

// An envelope holds one message at a time; the ids at its fields tell that it is one.
bool IsEnvelope(const Descriptor& message) {
  for (int i = 0; i < message.field_count(); ++i)
    if (Option(*message.field(i), kPacketId)) return true;
  return false;
}

// Goes by the field's type and its message, not by an id of its own: in an envelope with a number
// and two messages, both messages are carried and the number is an ordinary field.
bool IsCarried(const FieldDescriptor& field) { return field.message_type() && IsEnvelope(*field.containing_type()); }

// The kind is written into the table as a value of Kind, the other is the member's type in the
// struct. For a repeated field it is the type of one element, which WriteStruct wraps in a List.
struct Type {
  const char* kind;
  string cpp;
};

// Texts and byte strings whose absence the codec must know are OptionalText.
Type TypeOf(const FieldDescriptor& field) {
  // Initial passes on the defaults of enumerations only. Any other default would vanish from the
  // generated code without a word, so it stops the run.
  if (field.has_default_value() && !field.enum_type()) Fail(field.full_name() + ": only enumerations have defaults");
  switch (field.type()) {
    case FieldDescriptor::TYPE_INT32:
      return {"Int32", "int32_t"};
    case FieldDescriptor::TYPE_UINT32:
      return {"Uint32", "uint32_t"};
    case FieldDescriptor::TYPE_INT64:
      return {"Int64", "int64_t"};
    case FieldDescriptor::TYPE_UINT64:
      return {"Uint64", "uint64_t"};
    case FieldDescriptor::TYPE_BOOL:
      if (field.is_repeated()) Fail(field.full_name() + ": lists of flags are not supported");
      return {"Bool", "bool"};
    case FieldDescriptor::TYPE_ENUM:
      return {"Enumeration", field.enum_type()->name()};
    case FieldDescriptor::TYPE_STRING:
      return {"Text", field.is_required() ? "OptionalText" : "std::string"};
    case FieldDescriptor::TYPE_BYTES:
      if (field.is_repeated()) Fail(field.full_name() + ": lists of byte strings are not supported");
      return {"Bytes", "OptionalText"};
    case FieldDescriptor::TYPE_MESSAGE:
      return {"Message", "Ref<" + field.message_type()->name() + ">"};
    default:
      // Floating point, fixed width and zigzag types end here. WriteField counts on that, as it
      // knows only two wire types.
      Fail(field.full_name() + ": the protocol has no fields of type " + field.type_name());
  }
}

// By rising tag, which puts the carried ones behind the others.
std::vector<const FieldDescriptor*> SortedFields(const Descriptor& message) {
  std::vector<const FieldDescriptor*> fields;
  for (int i = 0; i < message.field_count(); ++i) fields.push_back(message.field(i));
  std::sort(fields.begin(), fields.end(), [](auto* a, auto* b) { return a->number() < b->number(); });
  // Two places build on this order: the table tells how many fields at its front are not carried,
  // and the destructor of an envelope takes the last field for a member of the union. Carried tags
  // 10 and 11 with an ordinary 12 are therefore refused.
  if (!std::is_partitioned(fields.begin(), fields.end(), [](auto* field) { return !IsCarried(*field); }))
    Fail(message.name() + ": the tags of carried messages come behind all others");
  return fields;
}

// Fields keep their names; one that C++ reserves gets a line behind it: friend_.
string NameOf(const FieldDescriptor& field) {
  static const std::set<string> reserved = {"case",   "class",    "default",  "delete",  "explicit", "export",
                                            "friend", "new",      "operator", "private", "public",   "register",
                                            "switch", "template", "this",     "union",   "using",    "virtual"};
  // Only the C++ member gets the line. The table keeps the schema's name and uses this one just
  // for the offset.
  return field.name() + (reserved.count(field.name()) ? "_" : "");
}

int Initial(const FieldDescriptor& field) {
  // Without a default of its own an enumeration starts at 0, even if its first value has another
  // number.
  return field.has_default_value() ? field.default_value_enum()->number() : 0;
}

// The codec relies on messages that end: bytes can't nest them more deeply than the schema does.
void CheckNesting(const Descriptor& message, std::vector<const Descriptor*>& around) {
  if (std::count(around.begin(), around.end(), &message)) Fail(message.name() + " holds itself");
  // Holds the path from the outermost message down to this one, not all that were ever visited. A
  // message may thus appear in two fields side by side, while A in B in A is found out. The pop at
  // the end is what keeps it a path.
  around.push_back(&message);
  for (int i = 0; i < message.field_count(); ++i)
    if (auto* inner = message.field(i)->message_type()) CheckNesting(*inner, around);
  around.pop_back();
}

string Include(const FileDescriptor& file) {
  // Only the stem of the name counts, because main writes all headers into one folder.
  return "#include \"net/protocol/" + std::filesystem::path(file.name()).stem().string() + ".h\"\n";
}

void WriteStruct(std::ostream& out, const Descriptor& message) {
  out << "\nstruct " << message.name() << " : Message {\n";
  string carried;
  for (const FieldDescriptor* field : SortedFields(message)) {
    string type = TypeOf(*field).cpp, name = NameOf(*field);
    // Carried fields are gathered and written last, as members of one union. Only the first gets
    // an initializer, since C++ allows one in a union, and that makes it the member that exists at
    // the start. Among the ordinary fields, numbers, flags and enumerations need their initial
    // value because they would otherwise hold garbage; texts, lists and references bring their own
    // constructors.
    if (IsCarried(*field))
      carried += "    Carried<" + field->message_type()->name() + ", " + std::to_string(field->number()) + "> " + name +
                 (carried.empty() ? "{};\n" : ";\n");
    else if (field->is_repeated())
      out << "  List<" << type << "> " << name << ";\n";
    else if (field->enum_type())
      out << "  " << type << " " << name << " = " << type << "(" << Initial(*field) << ");\n";
    else
      out << "  " << type << " " << name << (field->cpp_type() < FieldDescriptor::CPPTYPE_STRING ? "{}" : "") << ";\n";
  }
  // A union whose members have constructors and destructors of their own gets none by itself, so
  // the struct declares both and WriteMessage defines them.
  if (!carried.empty())
    out << "  union {\n" << carried << "  };\n  " << message.name() << "();\n  ~" << message.name() << "() override;\n";
  out << "  const MessageInfo& Info() const override;\n};\n";
}

// Each file declares only what it mentions, so that a new message builds no other family again.
struct Names {
  // Sets hold a name once however many fields mention it, and in sorted order, so moving a message
  // within the schema leaves these lists as they were.
  std::set<string> messages, enumerations;

  void Add(const FileDescriptor& file) {
    for (int i = 0; i < file.enum_type_count(); ++i) enumerations.insert(file.enum_type(i)->name());
    for (int i = 0; i < file.message_type_count(); ++i) {
      const Descriptor& message = *file.message_type(i);
      messages.insert(message.name());
      for (int f = 0; f < message.field_count(); ++f) {
        // The type may come from another file of the schema; naming it is enough, its header isn't
        // included for it.
        if (auto* type = message.field(f)->message_type()) messages.insert(type->name());
        if (auto* type = message.field(f)->enum_type()) enumerations.insert(type->name());
      }
    }
  }
  string Types() const {
    string text;
    // An enumeration can be declared ahead only with its underlying type, and Header must define
    // it with the same one.
    for (const string& name : enumerations) text += "enum " + name + " : int32_t;\n";
    for (const string& name : messages) text += "struct " + name + ";\n";
    return text;
  }
  string Tables() const {
    string text = "namespace tables {\n";
    // A constant at namespace level is private to its source unless it is declared extern, and the
    // tables point at each other across sources.
    for (const string& name : enumerations) text += "extern const EnumerationInfo " + name + ";\n";
    for (const string& name : messages) text += "extern const MessageInfo " + name + ";\n";
    return text + "}  // namespace tables\n";
  }
};

string Header(const FileDescriptor& file) {
  std::ostringstream out;
  out << "// Made from " << file.name() << ".\n#pragma once\n\n#include \"net/protocol/message.h\"\n";
  // Only public imports become includes. For the others the declarations from Types have to do, so
  // code that looks into such a message includes its header itself.
  for (int i = 0; i < file.public_dependency_count(); ++i) out << Include(*file.public_dependency(i));
  Names names;
  names.Add(file);
  out << "\nnamespace Protocol {\n\n" << names.Types();
  for (int i = 0; i < file.enum_type_count(); ++i) {
    const EnumDescriptor& type = *file.enum_type(i);
    out << "\nenum " << type.name() << " : int32_t {\n";
    for (int v = 0; v < type.value_count(); ++v)
      out << "  " << type.value(v)->name() << " = " << type.value(v)->number() << ",\n";
    out << "};\nconst EnumerationInfo& Describe(" << type.name() << ");\n";
  }
  for (int i = 0; i < file.message_type_count(); ++i) WriteStruct(out, *file.message_type(i));
  out << "\n}  // namespace Protocol\n";
  return out.str();
}

void WriteEnumeration(std::ostream& out, const EnumDescriptor& type) {
  std::vector<const EnumValueDescriptor*> values;
  for (int v = 0; v < type.value_count(); ++v) values.push_back(type.value(v));
  // The table is ordered by number, whereas the enumeration in the header keeps the order of the
  // schema.
  std::sort(values.begin(), values.end(), [](auto* a, auto* b) { return a->number() < b->number(); });
  out << "\nstatic const EnumerationInfo::Value k" << type.name() << "[] = {\n";
  for (auto* value : values) out << "    {" << value->number() << ", \"" << value->name() << "\"},\n";
  out << "};\nconstinit const EnumerationInfo tables::" << type.name() << " = {\"" << type.full_name() << "\", k"
      << type.name() << ", " << values.size() << "};\nconst EnumerationInfo& Describe(" << type.name()
      << ") { return tables::" << type.name() << "; }\n";
}

// One row of a message's table: see FieldInfo in schema.h. `numbers` counts the plain numbers in a row.
void WriteField(std::ostream& out, const FieldDescriptor& field, int& numbers) {
  // Flags count as numbers here, enumerations don't.
  const bool is_number = field.cpp_type() < FieldDescriptor::CPPTYPE_ENUM;
  // Wire type 0 is a varint, 2 a length followed by bytes. The tag written below joins it to the
  // field's number: a text with number 5 gets 5 << 3 | 2 = 42, an integer 40.
  const int wire_type = field.cpp_type() < FieldDescriptor::CPPTYPE_STRING ? 0 : 2;
  // Counts up along neighbouring rows and falls back to 0 at anything else: two integers, a text
  // and an integer give 1, 2, 0, 1. The caller keeps the count between rows, so rows must be
  // written in the order of the table.
  numbers = is_number && !field.is_repeated() ? numbers + 1 : 0;
  // Carried is asked first, as such a field would also pass for an optional one.
  const char* label = IsCarried(field)      ? "Carried"
                      : field.is_repeated() ? "Repeated"
                      : field.is_required() ? "Required"
                                            : "Optional";
  out << "    {\"" << field.name() << "\", "
      << (field.message_type() ? "&tables::" + field.message_type()->name() : "nullptr") << ", "
      << (field.enum_type() ? "&tables::" + field.enum_type()->name() : "nullptr") << ", "
      << (field.enum_type() ? Initial(field) : 0) << ", " << field.number() << ", " << (field.number() << 3 | wire_type)
      << ", offsetof(" << field.containing_type()->name() << ", " << NameOf(field) << "), " << Option(field, kPacketId)
      << ", Kind::" << TypeOf(field).kind << ", Label::" << label << ", " << numbers << ", "
      << (Option(field, kSecret) ? "true" : "false") << "},\n";
}

void WriteMessage(std::ostream& out, const Descriptor& message) {
  const string& name = message.name();
  const auto fields = SortedFields(message);
  // C++ has no arrays of length 0, so a message without fields gets no arrays at all and empty
  // braces in its table.
  if (!fields.empty()) {
    out << "\nstatic const FieldInfo k" << name << "[] = {\n";
    // Finds a row by its tag without a search. Rows are counted from 1, so 0 means that there is
    // no such field: tags 1, 2 and 5 give 0,1,2,0,0,3. The highest tag sets the length.
    std::vector<size_t> places(fields.back()->number() + 1);
    int numbers = 0;
    for (size_t i = 0; i < fields.size(); ++i) {
      places[fields[i]->number()] = i + 1;
      WriteField(out, *fields[i], numbers);
    }
    out << "};\nstatic const uint16_t k" << name << "Places[] = {";
    for (size_t place : places) out << place << ",";
    out << "};";
  }
  out << "\nconstinit const MessageInfo tables::" << name << " = {\"" << name << "\", "
      << (fields.empty() ? "{}, {}" : "k" + name + ", k" + name + "Places") << ", "
      << std::count_if(fields.begin(), fields.end(), [](auto* field) { return !IsCarried(*field); })
      << ", sizeof(Protocol::" << name << "), []() -> Message* { return new Protocol::" << name
      << "; }};\nconst MessageInfo& " << name << "::Info() const { return tables::" << name << "; }\n";
  // C++ never destroys a member of a union by itself, so the destructor has to. The carried fields
  // stand last, which makes back() one of them.
  if (IsEnvelope(message))
    out << name << "::" << name << "() {}\n"
        << name << "::~" << name << "() { std::destroy_at(&" << NameOf(*fields.back()) << "); }\n";
}

string Source(const FileDescriptor& file) {
  std::ostringstream out;
  out << "// Made from " << file.name() << ".\n"
      << Include(file) << "\n#include <cstddef>\n\n#include \"net/protocol/schema.h\"\n\n"
      << "// Messages have a base with virtual operations, for which offsetof is promised by our compilers only.\n"
      << "#pragma GCC diagnostic ignored \"-Winvalid-offsetof\"\n\nnamespace Protocol {\n\n";
  Names names;
  names.Add(file);
  // Has to precede the definitions: they are written with the prefix tables::, which C++ accepts
  // only for names already declared there.
  out << names.Tables();
  for (int i = 0; i < file.enum_type_count(); ++i) WriteEnumeration(out, *file.enum_type(i));
  for (int i = 0; i < file.message_type_count(); ++i) WriteMessage(out, *file.message_type(i));
  out << "\n}  // namespace Protocol\n";
  return out.str();
}

void WriteIfChanged(const std::filesystem::path& path, const string& text) {
  std::ifstream old(path, std::ios::binary);
  // Compared as bytes, hence the binary mode at both ends; otherwise a system that translates line
  // ends could see a difference where there is none.
  if (old && string(std::istreambuf_iterator<char>(old), {}) == text) return;
  std::ofstream out(path, std::ios::binary);
  out << text;
  // Writing is buffered, so a full disk may show only at the flush. A missing output folder ends
  // here too, as opening a file doesn't create it.
  if (!out.flush()) Fail("can't write " + path.string());
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 3) Fail("wants the folder of the schema and the folder to write to");
  std::filesystem::path schema = arguments[1], output = arguments[2];

  compiler::DiskSourceTree tree;
  // Maps the schema folder to the empty path, so files import each other by their bare names.
  tree.MapPath("", schema.string());
  // Knows descriptor.proto, which options.proto imports.
  DescriptorPoolDatabase built_in(*DescriptorPool::generated_pool());
  // Looks in the folder first and asks the built-in descriptors only for what isn't there.
  compiler::SourceTreeDescriptorDatabase database(&tree, &built_in);
  ErrorPrinter errors;
  database.RecordErrorsTo(&errors);
  // Reports what is wrong beyond the syntax, such as an unknown type, with its place in the file.
  // The pool keeps pointers to the database, which therefore has to be declared before it.
  DescriptorPool pool(&database, database.GetValidationErrorCollector());

  Names names;
  // A folder is listed in no particular order; the set gives each run the same one. Folders below
  // it aren't searched.
  std::set<std::filesystem::path> files;
  for (const auto& entry : std::filesystem::directory_iterator(schema))
    if (entry.path().extension() == ".proto") files.insert(entry.path().filename());
  for (const auto& name : files) {
    const FileDescriptor* file = pool.FindFileByName(name.string());
    // The cause has already been printed by the error collector.
    if (!file) return 1;
    for (int i = 0; i < file->message_type_count(); ++i) {
      std::vector<const Descriptor*> around;
      // Comes before anything is written for this file, so a message that holds itself never
      // reaches the output.
      CheckNesting(*file->message_type(i), around);
    }
    names.Add(*file);
    WriteIfChanged(output / name.stem().concat(".h"), Header(*file));
    WriteIfChanged(output / name.stem().concat(".cpp"), Source(*file));
  }

  // Holds nothing but names, so a change to a message's fields leaves its text alone. The extern
  // declarations are enough to take the addresses, without any message's header.
  std::ostringstream all;
  all << "#include \"net/protocol/schema.h\"\n\nnamespace Protocol {\n\n"
      << names.Tables() << "\nstd::span<const MessageInfo* const> AllMessages() {\n"
      << "  static const MessageInfo* const all[] = {\n";
  for (const string& name : names.messages) all << "      &tables::" << name << ",\n";
  all << "  };\n  return all;\n}\n\n"
      << "std::span<const EnumerationInfo* const> AllEnumerations() {\n"
      << "  static const EnumerationInfo* const all[] = {\n";
  for (const string& name : names.enumerations) all << "      &tables::" << name << ",\n";
  all << "  };\n  return all;\n}\n\n}  // namespace Protocol\n";
  WriteIfChanged(output / "messages.cpp", all.str());
}
