#pragma once

#include <string>

namespace Utils {

// Sets the signs with which FormatNumber separates thousands and decimals, such as 12.345,6 for "de". This applies to
// the whole process. Numbers without separated thousands don't change, because they might be stored or sent.
void SetNumberCulture(const std::string& culture);

}  // namespace Utils
