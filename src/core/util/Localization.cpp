#include "core/util/Localization.h"

#include <unicode/dtfmtsym.h>
#include <unicode/locid.h>

#include "core/util/TextUtil.h"

namespace Marrowvale {

std::string Localization::ToUpperLocalized(const std::string& text) const { return Utils::ToUpper(text, Culture()); }

std::string Localization::AbbreviatedMonthName(unsigned month) const {
    UErrorCode status = U_ZERO_ERROR;
    const icu::DateFormatSymbols symbols(icu::Locale(Culture().c_str()), status);
    int32_t count = 0;
    const icu::UnicodeString* names = symbols.getShortMonths(count);
    std::string name;
    if (U_SUCCESS(status) && month >= 1 && month <= static_cast<unsigned>(count)) names[month - 1].toUTF8String(name);
    return name;
}

}  // namespace Marrowvale
