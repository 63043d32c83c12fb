// What can be read of a web page without drawing it.
#pragma once

#include <string>
#include <string_view>

struct PageText {
  std::string title;
  std::string body;  // paragraphs have an empty line between them
};

// Leaves out tags, comments, scripts and styles. Takes anything: a text without tags is its own body.
PageText ReadPage(std::string_view html);
