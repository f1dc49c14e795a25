#include "app/scenes/SceneSettings.h"

#include <algorithm>
#include <boost/algorithm/string/split.hpp>

#include "app/NetworkOptions.h"

namespace App {

SceneSettings SceneSettings::FromArguments(Platform::Arguments arguments) {
    constexpr double LongestMatch = 3600.0;
    SceneSettings settings;
    SceneOptions& options = settings.options;
    const std::pair<const char*, bool*> switches[] = {{"--finger", &options.isScripted},
                                                      {"--drawings", &options.showsDrawings},
                                                      {"--strengths", &options.choosesStrengths},
                                                      {"--no-lessons", &options.knowsHowToPlay},
                                                      {"--other-side", &options.isPlayerB}};
    const std::pair<const char*, std::string*> texts[] = {
        {"--replay", &options.replay},        {"--download", &options.download},  {"--link", &options.link},
        {"--player", &settings.visit.player}, {"--state", &settings.visit.state}, {"--open", &settings.visit.screen}};
    if (arguments.HasValue()) settings.name = arguments.Next();
    while (!arguments.IsEmpty()) {
        const std::string_view option = arguments.Next();
        if (const auto* known = std::ranges::find(switches, option, [](auto& entry) { return entry.first; });
            known != std::end(switches)) {
            *known->second = true;
        } else if (const auto* text = std::ranges::find(texts, option, [](auto& entry) { return entry.first; });
                   text != std::end(texts)) {
            *text->second = arguments.Value(option);
        } else if (option == "--touch") {
            boost::split(settings.visit.touches, arguments.Value(option), [](char letter) { return letter == ','; });
        } else if (option == "--hold-c" || option == "--hold-space") {
            const double from = arguments.Value(option, 0.0, LongestMatch);
            settings.keyPress = {option == "--hold-c" ? Platform::Key::C : Platform::Key::Space, from,
                                 arguments.Value(option, from, LongestMatch)};
        } else if (option == "--close") {
            options.closeToOpponent = arguments.Value(option) == "opponent";
        } else if (option == "--date") {
            const std::string_view value = arguments.Value(option);
            options.date = Marrowvale::ParseDateTime(value);
            if (!options.date) throw Platform::DataError(std::string(value) + " is not a date");
        } else if (option == "--points") {
            options.pointsToWin = arguments.Value(option, 1, 100);
        } else if (option == "--bot") {
            const std::string_view value = arguments.Value(option);
            const auto skill = std::ranges::find(Gameplay::AllBotSkillLevels, value, Gameplay::BotSkillText);
            if (skill == std::end(Gameplay::AllBotSkillLevels))
                throw Platform::DataError("Unknown bot skill: " + std::string(value));
            options.botSkill = *skill;
        } else if (option == "--search") {
            options.secondsOfSearch = arguments.Value(option, 0.0f, 600.0f);
        } else if (option == "--seed") {
            options.seed = arguments.Value<int32_t>(option, 0, 1'000'000'000);
        } else if (option == "--tour") {
            options.tourId = "Tour" + std::to_string(arguments.Value(option, 1, 100));
        } else if (option == "--lesson") {
            options.lesson = static_cast<Gameplay::OnboardingStart>(arguments.Value(option, 1, 3) - 1);
        } else if (!settings.show.Read(option, arguments) && !ReadNetworkOption(option, arguments, options.network)) {
            throw Platform::Arguments::Unknown(option);
        }
    }
    options.isScripted |= !settings.show.IsLive();
    return settings;
}

}  // namespace App
