#include "app/play/PlaySettings.h"

#include "app/Arguments.h"

namespace App {

const char* PlaySettings::Help =
    "  --bots         a bot plays in place of the phone\n"
    "  --seed N       the same seed brings the same match, as far as the network allows\n"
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
        } else if (ReadNetworkOption(option, value, settings.network)) {
            continue;
        } else if (option == "--speed") {
            settings.speed = ParseNumber(option, value, 0.1, 100.0);
        } else if (option == "--replay" && !value.empty()) {
            settings.replay = value;
        } else {
            throw UnknownOption(option);
        }
    }
    return settings;
}

}  // namespace App
