#pragma once

#include <string>

namespace Utils {

// From now on FormatNumber writes grouped numbers with the signs of this culture: 12.345,6 for "de". Only players read
// these, who all have one language in a program; what is not grouped may be stored and sent.
void GroupNumbersAsIn(const std::string& culture);

}  // namespace Utils
