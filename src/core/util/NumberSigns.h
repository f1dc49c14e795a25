#pragma once

#include <string>

namespace Utils {

// Makes FormatNumber write grouped numbers with the separators of this culture, such as 12.345,6 for "de". This applies
// to the whole process, which has a single language. Ungrouped numbers don't change, because they may be stored or
// sent.
void GroupNumbersAsIn(const std::string& culture);

}  // namespace Utils
