#pragma once

#include <array>
#include <string>

#include "core/time/ClockUtil.h"
#include "core/util/Localization.h"
#include "model/cards/ItemTypes.h"

// Formats numbers, durations and dates for the menus, and parses the dates that the back-end sends.
namespace Metagame::MetagameUtil {

using Marrowvale::DateTime;
using Marrowvale::Localization;
using Marrowvale::TimeSpan;

inline constexpr DateTime Epoch{};  // 1 January 1970
inline constexpr DateTime ZeroDate = DateTime(std::chrono::sys_days(std::chrono::year(1) / 1 / 1));
inline constexpr int64_t SecondsInADay = 86400;
inline constexpr int64_t SecondsInAYear = 31536000;

// The order of the cards on the deck screen.
inline constexpr std::array DeckOrder = {ItemType::Character, ItemType::Racket,  ItemType::Grip,    ItemType::Shoes,
                                         ItemType::Wristband, ItemType::Trainer, ItemType::Workout, ItemType::String};

// Formats numbers like "999", "1.6K", "1.23M" or "2.5B".
std::string FormatBigNumber(int32_t number);
// Returns an ordinal such as "1st" in English. In other languages, returns only the number.
std::string FormatOrdinal(int32_t value, const Localization& texts);

enum class SizeFormat { Bytes, KBytes, MBytes, GBytes };
struct FormattedSize {
    std::string text;  // such as "1.5 MB"
    SizeFormat format;
};
FormattedSize FormatBytesWithSuffix(int64_t sizeInBytes, int decimals = 0);
// Returns the size in the given unit, without the unit's name.
std::string FormatBytes(int64_t sizeInBytes, SizeFormat format, int decimals = 0);

// The next three functions format durations in the player's language. The first shows the two largest units, and the
// second shows all units down to seconds. The third shows only the largest unit: hours, minutes or seconds.
std::string PrettyStringFromSeconds(TimeSpan duration, const Localization& texts);
std::string PrettyStringFromSecondsFull(TimeSpan duration, const Localization& texts);
std::string SimplePrettyStringFromSeconds(TimeSpan duration, const Localization& texts);
// Like SimplePrettyStringFromSeconds, but rounds up. Use this for waiting times, so that players who wait for the
// displayed time never come back too early.
std::string TimeToWait(TimeSpan duration, const Localization& texts);
// Formats a duration as hours, minutes and seconds, such as "01:01:00".
std::string PrettyStringFromSecondsForBagCell(int64_t seconds);

std::string Days(int64_t days, const Localization& texts);
std::string Hours(int64_t hours, const Localization& texts);
std::string Minutes(int64_t minutes, const Localization& texts);
std::string Seconds(int64_t seconds, const Localization& texts);
std::string MinutesHint(int64_t minutes, const Localization& texts);

// Formats a period such as "MAY 3 - 5, 2024".
std::string TournamentDateFormat(DateTime start, DateTime final, bool displayYear, const Localization& texts);
// Like TournamentDateFormat, but uses the player's time zone. If the event ends before noon, its last day isn't
// included.
std::string DaysFormat(DateTime start, DateTime end, const Localization& texts, bool displayYear = false);

// Parses a date that the back-end has sent, such as "2026-01-05T10:00:00Z". Any time zone is allowed. Throws a
// DataError if the text has another format.
DateTime ParseStringDate(const std::string& text);
// Like ParseStringDate, but also accepts fractions of a second.
DateTime ParseStringDateWithMillis(const std::string& text);
inline int64_t SecondsSinceDate(DateTime date) { return Marrowvale::ToEpoch(date); }
inline int64_t SecondsSinceStringDate(const std::string& text) { return SecondsSinceDate(ParseStringDate(text)); }
inline int64_t SecondsSinceStringDateWithMillis(const std::string& text) {
    return SecondsSinceDate(ParseStringDateWithMillis(text));
}
// Returns the number of seconds until this time, or 0 if it has passed.
int64_t SecondsToCollect(int64_t timeToCollect, const Utils::IClockUtil& clock);

// Returns the price in gems for this number of coins, rounded up.
int32_t ConvertSoftCurrencyToHardCurrency(double coinsPerGem, int64_t softCurrency);

}  // namespace Metagame::MetagameUtil
