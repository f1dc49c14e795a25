#pragma once

#include <array>
#include <string>

#include "core/time/ClockUtil.h"
#include "core/util/Localization.h"
#include "model/cards/ItemTypes.h"

// How the game around the matches writes numbers, durations and dates, and reads those of the back-end.
namespace Metagame::MetagameUtil {

using Marrowvale::DateTime;
using Marrowvale::Localization;
using Marrowvale::TimeSpan;

inline constexpr DateTime Epoch{};  // 1970
inline constexpr DateTime ZeroDate = DateTime(std::chrono::sys_days(std::chrono::year(1) / 1 / 1));
inline constexpr int64_t SecondsInADay = 86400;
inline constexpr int64_t SecondsInAYear = 31536000;

// Of the cards on the deck screen.
inline constexpr std::array DeckOrder = {ItemType::Character, ItemType::Racket,  ItemType::Grip,    ItemType::Shoes,
                                         ItemType::Wristband, ItemType::Trainer, ItemType::Workout, ItemType::String};

// "999", "1.6K", "1.23M", "2.5B"
std::string FormatBigNumber(int32_t number);
// "1st"; in other languages than English the number alone.
std::string FormatOrdinal(int32_t value, const Localization& texts);

enum class SizeFormat { Bytes, KBytes, MBytes, GBytes };
struct FormattedSize {
    std::string text;  // "1.5 MB"
    SizeFormat format;
};
FormattedSize FormatBytesWithSuffix(int64_t sizeInBytes, int decimals = 0);
// In the given unit, without its name.
std::string FormatBytes(int64_t sizeInBytes, SizeFormat format, int decimals = 0);

// Durations in the units of the player's language. The first shows the two largest units, the second all of
// them down to the seconds, the third whole hours, else minutes, else seconds.
std::string PrettyStringFromSeconds(TimeSpan duration, const Localization& texts);
std::string PrettyStringFromSecondsFull(TimeSpan duration, const Localization& texts);
std::string SimplePrettyStringFromSeconds(TimeSpan duration, const Localization& texts);
// The third rounded up, for what somebody has to wait for: who comes back after that time does not come too early.
std::string TimeToWait(TimeSpan duration, const Localization& texts);
// "01:01:00"
std::string PrettyStringFromSecondsForBagCell(int64_t seconds);

std::string Days(int64_t days, const Localization& texts);
std::string Hours(int64_t hours, const Localization& texts);
std::string Minutes(int64_t minutes, const Localization& texts);
std::string Seconds(int64_t seconds, const Localization& texts);
std::string MinutesHint(int64_t minutes, const Localization& texts);

// "MAY 3 - 5, 2024"
std::string TournamentDateFormat(DateTime start, DateTime final, bool displayYear, const Localization& texts);
// The same by the clock where the player is, for what may end in the morning after its last day.
std::string DaysFormat(DateTime start, DateTime end, const Localization& texts, bool displayYear = false);

// The back-end's dates: "2026-01-05T10:00:00Z", or with another zone. Anything else is a DataError.
DateTime ParseStringDate(const std::string& text);
// The same with fractions of seconds.
DateTime ParseStringDateWithMillis(const std::string& text);
inline int64_t SecondsSinceDate(DateTime date) { return Marrowvale::ToEpoch(date); }
inline int64_t SecondsSinceStringDate(const std::string& text) { return SecondsSinceDate(ParseStringDate(text)); }
inline int64_t SecondsSinceStringDateWithMillis(const std::string& text) {
    return SecondsSinceDate(ParseStringDateWithMillis(text));
}
// Never less than 0.
int64_t SecondsToCollect(int64_t timeToCollect, const Utils::IClockUtil& clock);

// What so many coins cost in gems.
int32_t ConvertSoftCurrencyToHardCurrency(double coinsPerGem, int64_t softCurrency);

}  // namespace Metagame::MetagameUtil
