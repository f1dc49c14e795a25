#include "modules/languages/CalendarUtilities.h"

#include <unicode/calendar.h>
#include <unicode/locid.h>

#include <memory>

#include "platform/data/DataError.h"

namespace Marrowvale {

CultureInfo CultureInfo::Named(const std::string& name) {
    UErrorCode status = U_ZERO_ERROR;
    const icu::Locale locale = icu::Locale::forLanguageTag(name.c_str(), status);
    const char* const* languages = icu::Locale::getISOLanguages();
    for (; *languages; ++languages) {
        if (std::string_view(*languages) == locale.getLanguage()) return {name};
    }
    throw Platform::DataError("\"" + name + "\" is not a known language");
}

bool CultureInfo::HasCalendar(const Calendar& calendar) const {
    UErrorCode status = U_ZERO_ERROR;
    const std::unique_ptr<icu::StringEnumeration> types(
        icu::Calendar::getKeywordValuesForLocale("calendar", icu::Locale(Name.c_str()), true, status));
    while (U_SUCCESS(status)) {
        const char* type = types->next(nullptr, status);
        if (!type) break;
        if (calendar.Type == type) return true;
    }
    return false;
}

void CalendarUtilities::ChangeCalendar(CultureInfo& culture, const Calendar& calendar) {
    if (culture.DateCalendar != calendar && culture.HasCalendar(calendar)) culture.DateCalendar = calendar;
}

std::string CalendarUtilities::ShowCalendarName(const Calendar& calendar) {
    constexpr const char* Kinds[] = {"", " Localized", " USEnglish", " MiddleEastFrench"};
    return calendar.Type + Kinds[static_cast<int>(calendar.Kind)];
}

}  // namespace Marrowvale
