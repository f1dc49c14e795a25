#include "app/scenes/SceneSettings.h"

#include <algorithm>
#include <tuple>

#include "app/Arguments.h"

namespace App {

const char* SceneSettings::Help =
    "  --size WxH     of the window, such as 540x1170 for a phone\n"
    "  --finger       a scripted finger plays for you\n"
    "  --points N     win a match\n"
    "  --tour N       plays in the arena of that tour\n"
    "  --replay NAME  to be watched; without it the latest\n"
    "  --download ID  watches the replay of that match from the back-end of the settings\n"
    "  --open LINK    begins with what a link asks for: the replay of a match\n"
    "  --bot SKILL    of the opponent online: tutorial, supereasy, easy, medium or hard, with the player's cards\n"
    "  --search TIME  shows how one looks for an opponent online, for so many seconds\n"
    "  --strengths    lets you choose how strong you are online\n"
    "  --drawings     shows how far players reach, why they run where they do and how they are moved; the space key\n"
    "                 changes the camera, and buttons break the connections online\n"
    "  --lesson N     of the tutorial to begin with: 1 strokes, 2 points, 3 the match\n"
    "  --no-lessons   leads a new player to the hub at once\n"
    "  --other-side   on the far side of the net\n"
    "  --close WHOM   from beside the player, \"me\", or his \"opponent\"\n"
    "  --seed N       the same seed brings the same match, as far as the network allows\n"
    "  --picture FILE SECONDS    no window: a picture of that moment of the match, which a scripted finger "
    "plays\n"
    "  --film FILE FROM TO       eight pictures of the time between these moments, side by side\n"
    "  --hold-c FROM TO          holds the key C meanwhile, which takes the scene Scripted back to its beginning\n"
    "  --hold-space FROM TO      the same with the space key; see --drawings\n"
    "  --sound FILE FROM TO      what is heard between these moments, as a WAV file\n";

SceneSettings SceneSettings::FromArguments(std::span<const char* const> arguments) {
    constexpr double LongestMatch = 3600.0;
    constexpr int FilmLength = 8;
    constexpr std::pair FitsOnDesktops(1280, 800), FitsOnPhones(540, 1170);
    SceneSettings settings;
    std::optional<std::pair<int, int>> size;
    size_t at = 0;
    const auto next = [&]() -> std::string_view { return at < arguments.size() ? arguments[at++] : ""; };
    settings.name = next();
    while (at < arguments.size()) {
        const std::string_view option = next();
        if (option == "--finger") {
            settings.options.isScripted = true;
            continue;
        }
        if (option == "--drawings") {
            settings.options.showsDrawings = true;
            continue;
        }
        if (option == "--strengths") {
            settings.options.choosesStrengths = true;
            continue;
        }
        if (option == "--no-lessons") {
            settings.options.knowsHowToPlay = true;
            continue;
        }
        if (option == "--other-side") {
            settings.options.isPlayerB = true;
            continue;
        }
        const auto seconds = [&] { return ParseNumber(option, next(), 0.0, LongestMatch); };
        if (option == "--hold-c" || option == "--hold-space") {
            const double from = seconds();
            settings.keyPress = {option == "--hold-c" ? Platform::Key::C : Platform::Key::Space, from,
                                 std::max(from, seconds())};
            continue;
        }
        const std::string_view value = next();
        if (option == "--size") {
            const size_t cross = std::min(value.find('x'), value.size());
            size = {ParseNumber(option, value.substr(0, cross), 100, 10'000),
                    ParseNumber(option, value.substr(std::min(cross + 1, value.size())), 100, 10'000)};
        } else if (option == "--close") {
            settings.options.closeToOpponent = value == "opponent";
        } else if (option == "--points") {
            settings.options.pointsToWin = ParseNumber(option, value, 1, 100);
        } else if (option == "--bot") {
            const auto skill = std::ranges::find(Gameplay::AllBotSkillLevels, value, Gameplay::BotSkillText);
            if (skill == std::end(Gameplay::AllBotSkillLevels))
                throw Platform::DataError("No bot is " + std::string(value));
            settings.options.botSkill = *skill;
        } else if (option == "--search") {
            settings.options.secondsOfSearch = ParseNumber(option, value, 0.0f, 600.0f);
        } else if (option == "--seed") {
            settings.options.seed = ParseNumber<int32_t>(option, value, 0, 1'000'000'000);
        } else if (option == "--tour") {
            settings.options.tourId = "Tour" + std::to_string(ParseNumber(option, value, 1, 100));
        } else if (option == "--lesson") {
            settings.options.lesson = static_cast<Gameplay::OnboardingStart>(ParseNumber(option, value, 1, 3) - 1);
        } else if (option == "--replay") {
            settings.options.replay = value;
        } else if (option == "--download") {
            settings.options.download = value;
        } else if (option == "--open") {
            settings.options.link = value;
        } else if (option == "--picture") {
            const double moment = seconds();
            settings.pictures.push_back({std::string(value), moment, moment, 1});
        } else if (option == "--film") {
            const double from = seconds();
            settings.pictures.push_back({std::string(value), from, std::max(from, seconds()), FilmLength});
        } else if (option == "--sound") {
            const double from = seconds();
            settings.recording = {std::string(value), from, std::max(from, seconds())};
        } else if (!ReadNetworkOption(option, value, settings.options.network)) {
            throw UnknownOption(option);
        }
    }
    const bool isLive = settings.IsLive();
    if (!size) size = isLive ? FitsOnDesktops : FitsOnPhones;
    std::tie(settings.stage.width, settings.stage.height) = *size;
    if (!isLive) {
        settings.options.isScripted = true;
        settings.stage.audible = false;
        settings.stage.smoothing = Platform::Smoothing::On;
        std::ranges::stable_sort(settings.pictures, {}, &Filmstrip::from);
    }
    return settings;
}

}  // namespace App
