// The program's entry: it plays the role that the first argument names. Without one it opens the game in a window, or,
// where there is no display, tells a match that plays itself.

#include <array>
#include <cstdio>
#include <exception>
#include <string_view>

#include "app/Arguments.h"
#include "app/Roles.h"
#include "app/client/ShowGame.h"
#include "app/play/Play.h"
#include "app/probe/RunProbes.h"
#include "app/scenes/ShowScene.h"

namespace {

void PrintHelp() {
    std::printf("tennis           opens the game in a window\n");
    std::printf("tennis --game    the same with some of the options of scenes\n");
    std::printf("tennis --scene NAME   opens another scene\n");
    for (const App::SceneEntry& scene : App::Scenes()) std::printf("  %-14s %s\n", scene.name, scene.help);
    std::printf("and with\n%s%s", App::SceneSettings::Help, App::NetworkHelp);
    std::printf("tennis --text    plays a match by itself and tells it as it goes, as it does without a display\n%s%s",
                App::PlaySettings::Help, App::NetworkHelp);
    for (const App::Role& role : App::Roles()) std::printf("tennis %-9s %s\n", role.option, role.help);
    std::printf("tennis --probe [COUNT]   tries the back-end out with as many players at once\n");
}

int Run(std::span<const char* const> arguments) {
    const std::string_view first = arguments.empty() ? "" : arguments.front();
    if (first == "--help") {
        PrintHelp();
        return 0;
    }
    for (const App::Role& role : App::Roles()) {
        if (first == role.option && arguments.size() == 1) return role.run();
    }
    if (first == "--scene") return App::ShowScene(App::SceneSettings::FromArguments(arguments.subspan(1)));
    if (first == "--game") {
        std::vector<const char*> options{"Game"};
        options.insert(options.end(), arguments.begin() + 1, arguments.end());
        return App::ShowGame(App::SceneSettings::FromArguments(options));
    }
    if (first == "--probe" && arguments.size() <= 2) {
        const char* count = arguments.size() > 1 ? arguments.back() : "2";
        return App::RunProbes(App::ParseNumber(first, count, 1, 100'000));
    }
    if (first == "--text") return App::Play(App::PlaySettings::FromArguments(arguments.subspan(1)));
    if (arguments.empty() && App::HasDisplay())
        return App::ShowGame(App::SceneSettings::FromArguments(std::array{"Game"}));
    return App::Play(App::PlaySettings::FromArguments(arguments));
}

}  // namespace

int main(int count, char** arguments) {
    try {
        return Run({arguments + 1, static_cast<size_t>(count - 1)});
    } catch (const std::exception& error) {
        std::fprintf(stderr, "tennis: %s\n", error.what());
        return 1;
    }
}
