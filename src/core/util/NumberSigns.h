#pragma once

#include <string>

namespace Utils {

// Sets the separators for thousands and decimals that FormatNumber uses, such as those in 12.345,6 for "de". This
// applies to the whole process, but only to numbers that are formatted with separated thousands. All others might be
// stored or sent.
void SetNumberCulture(const std::string& culture);

}  // namespace Utils
