#pragma once

#include <string>

namespace Marrowvale {

// By which days and years a language tells dates.
struct Calendar {
    // Gregorian ones differ in the words that they use.
    enum class GregorianKind { None, Localized, USEnglish, MiddleEastFrench };

    std::string Type = "gregorian";  // as ICU names it
    GregorianKind Kind = GregorianKind::Localized;

    friend bool operator==(const Calendar&, const Calendar&) = default;
};

// How a language writes letters and dates.
struct CultureInfo {
    std::string Name = "en";
    Calendar DateCalendar = {};

    // Throws a DataError for a name that stands for no language.
    static CultureInfo Named(const std::string& name);
    // Whether the language is also written with this calendar.
    bool HasCalendar(const Calendar& calendar) const;
};

namespace CalendarUtilities {

// Keeps the one that it has where the language does not know the other.
void ChangeCalendar(CultureInfo& culture, const Calendar& calendar);
std::string ShowCalendarName(const Calendar& calendar);

}  // namespace CalendarUtilities

}  // namespace Marrowvale
