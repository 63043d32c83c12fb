// Fields for elements of a template, or for lists of them, that no element fills.
#pragma once

#include <set>
#include <string>

class Object;

// As "Class.field". The platform's own classes don't count.
std::set<std::string> EmptyFields(const Object& tree);
