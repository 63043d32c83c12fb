// What must be true of a downloaded file list before the scripts that it names may run.
#pragma once

#include <string>
#include <string_view>

// True for https addresses, and for http on this machine when the setting "AllowPlainHttpHere" is 1.
bool ComesSafely(std::string_view address);

// Whether the bytes were signed with the key whose public half is the setting "UpdatePublicKey" (Ed25519, the text
// between the first and the last line of its PEM file). Anything is, where that is empty.
bool IsSigned(std::string_view bytes, std::string_view signature);
bool NeedsSignature();
