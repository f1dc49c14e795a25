#include "ui/framework/views/Framework.h"

#include <unicode/locid.h>
#include <unicode/unistr.h>

namespace Marrowvale::UI {

std::string Framework::ToUpperLocalized(const std::string& text) const {
    std::string upper;
    return icu::UnicodeString::fromUTF8(text).toUpper(icu::Locale(culture.c_str())).toUTF8String(upper);
}

std::string Framework::ToLowerLocalized(const std::string& text) const {
    std::string lower;
    return icu::UnicodeString::fromUTF8(text).toLower(icu::Locale(culture.c_str())).toUTF8String(lower);
}

}  // namespace Marrowvale::UI
