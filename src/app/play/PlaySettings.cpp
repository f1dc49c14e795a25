#include "app/play/PlaySettings.h"

#include <charconv>
#include <string_view>

#include "platform/data/DataError.h"

namespace App {

namespace {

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

}  // namespace

const char* PlaySettings::Help =
    "  --bots         a bot plays in place of the phone\n"
    "  --seed N       the same seed brings the same match, as far as the network allows\n"
    "  --delay MS     how long messages of the phone are under way, in each direction\n"
    "  --jitter MS    and up to how much longer\n"
    "  --loss PERCENT how many of them are lost\n"
    "  --speed N      so many times as fast as in life; the network does not get faster with it\n"
    "  --replay NAME  shows a match again\n";

PlaySettings PlaySettings::FromArguments(std::span<const char* const> arguments) {
    PlaySettings settings;
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string_view option = arguments[i];
        if (option == "--bots") {
            settings.isBotAgainstBot = true;
            continue;
        }
        const std::string_view value = i + 1 < arguments.size() ? arguments[++i] : "";
        if (option == "--seed") {
            settings.seed = ParseNumber<int32_t>(option, value, 0, 1'000'000'000);
            settings.network.seed = *settings.seed;
        } else if (option == "--delay") {
            settings.network.delay = ParseNumber(option, value, 0.0, 2000.0) / 1000.0;
        } else if (option == "--jitter") {
            settings.network.jitter = ParseNumber(option, value, 0.0, 2000.0) / 1000.0;
        } else if (option == "--loss") {
            settings.network.loss = ParseNumber(option, value, 0.0, 100.0) / 100.0;
        } else if (option == "--speed") {
            settings.speed = ParseNumber(option, value, 0.1, 100.0);
        } else if (option == "--replay" && !value.empty()) {
            settings.replay = value;
        } else {
            throw Platform::DataError("There is no setting " + std::string(option) + "; --help tells them");
        }
    }
    return settings;
}

}  // namespace App
