// How files of every kind write fields.
#pragma once

#include <string>

#include "engine/members.h"

class Object;

// The field of that name, which may leave out its m_; nothing when the class has none.
const MemberInfo* FindField(const ClassInfo& info, const std::string& name);
// A list has blanks between its entries, or "|": always in a list of texts or points, in others where one stands in the
// text.
Value ReadFieldText(const FieldType& field, const std::string& text);
// What of an object may stand in a field that refers to one, or in a list of such: itself or a component; or nothing.
Entity* FittingPart(const FieldType& field, Object& object);
