#pragma once

#include <string>

namespace Platform::Clipboard {

// Empty where there is no desktop.
std::string Get();
void Set(const std::string& text);

}  // namespace Platform::Clipboard
