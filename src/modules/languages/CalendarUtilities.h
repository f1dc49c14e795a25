#pragma once

#include <string>

namespace Marrowvale {

// The calendar in which a language writes dates.
struct Calendar {
    // The variants of the Gregorian calendar use different names for months and days.
    enum class GregorianKind { None, Localized, USEnglish, MiddleEastFrench };

    std::string Type = "gregorian";  // ICU's name of the calendar
    GregorianKind Kind = GregorianKind::Localized;

    friend bool operator==(const Calendar&, const Calendar&) = default;
};

// The rules by which a language writes text and dates.
struct CultureInfo {
    std::string Name = "en";
    Calendar DateCalendar = {};

    // Throws a DataError if the name isn't a known language.
    static CultureInfo Named(const std::string& name);
    // Whether this calendar is in use for the language.
    bool HasCalendar(const Calendar& calendar) const;
};

namespace CalendarUtilities {

// Sets the calendar, unless the language doesn't use it.
void ChangeCalendar(CultureInfo& culture, const Calendar& calendar);
std::string ShowCalendarName(const Calendar& calendar);

}  // namespace CalendarUtilities

}  // namespace Marrowvale
