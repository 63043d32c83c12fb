// Parses field values in templates and motion files.
#pragma once

#include <string>

#include "engine/members.h"

class Object;

// The field of that name, with or without its m_; null when the class has none.
const MemberInfo* FindField(const ClassInfo& info, const std::string& name);
// A list has blanks between its entries, or "|": always in a list of texts or points, in others where one stands in the
// text.
Value ReadFieldText(const FieldType& field, const std::string& text);
// The object itself or that component of it which fits a reference field (or a list of references); null if none does.
Entity* FittingPart(const FieldType& field, Object& object);
