// The program's entry: it plays the role that the first argument names. Without one it opens the game in a window, or,
// where there is no display, tells a match that plays itself.

#include <cstdio>
#include <exception>
#include <string_view>

#include "app/NetworkOptions.h"
#include "app/Roles.h"
#include "app/client/ShowGame.h"
#include "app/play/Play.h"
#include "app/probe/RunProbes.h"
#include "app/scenes/ShowScene.h"

namespace {

void PrintHelp() {
    std::printf("tennis           opens the game in a window\n");
    std::printf("tennis --game    the same with options\n%s", App::SceneSettings::GameHelp);
    std::printf("tennis --scene NAME   opens another scene\n");
    for (const App::SceneEntry& scene : App::Scenes()) std::printf("  %-14s %s\n", scene.name, scene.help);
    std::printf("and with\n%s%s", App::SceneSettings::Help, App::NetworkHelp);
    std::printf("game and scenes with\n%s", Platform::PictureSettings::Help);
    std::printf("tennis --text    plays a match by itself and tells it as it goes, as it does without a display\n%s%s",
                App::PlaySettings::Help, App::NetworkHelp);
    for (const App::Role& role : App::Roles()) std::printf("tennis %-9s %s\n", role.option, role.help);
    std::printf("tennis --probe [COUNT]   tries the back-end out with as many players at once\n");
}

int Run(std::span<const char* const> words) {
    const std::string_view first = words.empty() ? "" : words.front();
    Platform::Arguments arguments(words.empty() ? words : words.subspan(1));
    if (first == "--help") {
        PrintHelp();
        return 0;
    }
    for (const App::Role& role : App::Roles()) {
        if (first == role.option && arguments.IsEmpty()) return role.run();
    }
    if (first == "--scene") return App::ShowScene(App::SceneSettings::FromArguments(arguments));
    if (first == "--game" || (words.empty() && App::HasDisplay()))
        return App::ShowGame(App::SceneSettings::FromArguments(arguments));
    if (first == "--probe" && words.size() <= 2)
        return App::RunProbes(arguments.IsEmpty() ? 2 : arguments.Value(first, 1, 100'000));
    return App::Play(App::PlaySettings::FromArguments(first == "--text" ? arguments : Platform::Arguments(words)));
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
