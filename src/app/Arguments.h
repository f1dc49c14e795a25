#pragma once

#include <charconv>
#include <string>
#include <string_view>

#include "net/transport/LinkConditions.h"
#include "platform/data/DataError.h"

// What the command lines of several roles have in common.
namespace App {

// Throws a DataError for a text that is no number within the limits.
template <class Number>
Number ParseNumber(std::string_view option, std::string_view text, Number least, Number most) {
    Number number{};
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    if (error != std::errc() || stop != end || !(number >= least && number <= most)) {
        throw Platform::DataError("\"" + std::string(text) + "\" does not suit " + std::string(option));
    }
    return number;
}

inline Platform::DataError UnknownOption(std::string_view option) {
    return Platform::DataError("There is no setting " + std::string(option) + "; --help tells them");
}

// How the player reaches the match server. False for an option about something else.
inline constexpr const char* NetworkHelp =
    "  --delay MS     how long messages of the player are under way, in each direction\n"
    "  --jitter MS    and up to how much longer\n"
    "  --loss PERCENT how many of them are lost\n";
bool ReadNetworkOption(std::string_view option, std::string_view value, Net::LinkConditions& network);

}  // namespace App
