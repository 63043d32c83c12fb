// What can be read of a web page without drawing it.
#pragma once

#include <string>
#include <string_view>

struct PageText {
  std::string title;
  std::string body;  // paragraphs have an empty line between them
};

// Strips tags, comments, scripts and styles. Accepts any input: a text without tags becomes the body.
PageText ReadPage(std::string_view html);
