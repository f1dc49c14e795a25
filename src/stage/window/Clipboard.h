#pragma once

#include <string>

namespace Platform::Clipboard {

// The next two functions use the desktop's clipboard. Without a desktop, the program has its own clipboard.
std::string Get();
void Set(const std::string& text);

}  // namespace Platform::Clipboard
