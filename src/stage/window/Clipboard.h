#pragma once

#include <string>

namespace Platform::Clipboard {

// Where there is no desktop, it is the program's own.
std::string Get();
void Set(const std::string& text);

}  // namespace Platform::Clipboard
