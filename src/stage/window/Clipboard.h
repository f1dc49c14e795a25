#pragma once

#include <string>

namespace Platform::Clipboard {

// Get and Set use the desktop's clipboard. Without a desktop, they use a clipboard that is private to this program.
std::string Get();
void Set(const std::string& text);

}  // namespace Platform::Clipboard
