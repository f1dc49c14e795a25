#pragma once

#include <string>

namespace Utils {

// Sets the language whose separators FormatNumber uses for grouped numbers, such as 12.345,6 for "de". This applies to
// the whole process. Numbers that aren't grouped don't change, because they might be stored or sent.
void GroupNumbersAsIn(const std::string& culture);

}  // namespace Utils
