// The order in which start-up loads the tables: steps of one or more, one step a frame. A holder enters itself with
// TABLE in its own file; the sequence knows it by name.
#pragma once

#include <span>
#include <string_view>
#include <vector>

struct Pointer;

// The holders of each step, in load order.
std::span<const std::vector<std::string_view>> TableSteps();

// Every holder, whether or not a step loads it.
std::vector<std::string_view> AllTables();

// Loads a table afresh. Throws a TableError for a mistake in a file; the rows before it stay loaded.
void LoadTable(std::string_view holder);

// The instance of the holder with that name, for scripts; null when there is none.
Pointer FindTable(std::string_view holder);
