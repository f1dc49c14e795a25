#include "core/util/Localization.h"

#include <unicode/dtfmtsym.h>
#include <unicode/locid.h>

#include "core/util/TextUtil.h"

namespace Marrowvale {

std::string Localization::GetName(const std::string& key, const std::vector<std::string>& arguments) const {
    std::string name = GetLocalizedString(key, arguments);
    if (!IsKey(name)) return name;
    if (name.ends_with("_name")) name.resize(name.rfind('_'));
    for (const std::string_view kind : {"league_", "pack_", "shop_badge_", "skin_", "tournament_"})
        if (name.starts_with(kind)) name.erase(0, kind.size());
    bool isFirst = true;
    for (char& letter : name) {
        if (isFirst && letter >= 'a' && letter <= 'z') letter += 'A' - 'a';
        isFirst = letter == '_';
        if (isFirst) letter = ' ';
    }
    return name;
}

bool Localization::IsKey(std::string_view text) {
    constexpr const char* Letters = "abcdefghijklmnopqrstuvwxyz0123456789_";
    return text.find('_') != text.npos && text.find_first_not_of(Letters) == text.npos;
}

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
