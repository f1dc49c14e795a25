#pragma once

#include <string>

namespace Utils {

// Makes FormatNumber write grouped numbers as in this language, such as 12.345,6 for "de". This applies to the whole
// process. Numbers that aren't grouped don't change, because they might be stored or sent.
void SetNumberCulture(const std::string& culture);

}  // namespace Utils
