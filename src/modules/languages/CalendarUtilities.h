#pragma once

#include <string>

namespace Marrowvale {

// The calendar that is used for dates in a language.
struct Calendar {
    // The variants of the Gregorian calendar have different names for months and days.
    enum class GregorianKind { None, Localized, USEnglish, MiddleEastFrench };

    std::string Type = "gregorian";  // the calendar's name in the ICU library
    GregorianKind Kind = GregorianKind::Localized;

    friend bool operator==(const Calendar&, const Calendar&) = default;
};

// The rules for writing texts and dates in a language.
struct CultureInfo {
    std::string Name = "en";
    Calendar DateCalendar = {};

    // Returns the rules for a language, such as "pt" or "th-TH". Throws a DataError if there is no such language.
    static CultureInfo Named(const std::string& name);
    // Whether people who speak this language use the calendar.
    bool HasCalendar(const Calendar& calendar) const;
};

namespace CalendarUtilities {

// Changes the calendar, but only if people who speak this language use it.
void ChangeCalendar(CultureInfo& culture, const Calendar& calendar);
std::string ShowCalendarName(const Calendar& calendar);

}  // namespace CalendarUtilities

}  // namespace Marrowvale
