// The entry point of the program. The first argument selects what to run. Without arguments, the game opens in a
// window. If there is no display, a simulated player plays a match against a bot instead, and the program describes it
// as text.

#include <cstdio>
#include <cstdlib>
#include <exception>
#include <string>
#include <string_view>

#include "app/LocalSettings.h"
#include "app/NetworkOptions.h"
#include "app/Roles.h"
#include "app/client/ShowGame.h"
#include "app/play/Play.h"
#include "app/probe/RunProbes.h"
#include "app/scenes/ShowScene.h"
#include "core/net/ServerCertificate.h"

namespace {

// The help text has its own file, because the script ./play prints the same text if the program hasn't been built yet.
constexpr const char* Help =
#include "app/Help.txt"
    ;

// Makes sure that the program connects directly to servers on this machine. Otherwise, it would use the proxy from the
// environment, which can't reach this machine's servers.
void ReachThisMachineWithoutProxy() {
    std::string direct = "localhost,127.0.0.1,::1";
    for (const char* variable : {"no_proxy", "NO_PROXY"}) {
        if (!App::IsSet(variable)) continue;
        const std::string others = std::getenv(variable);
        direct = others == "*" ? others : direct + "," + others;
        break;
    }
    setenv("no_proxy", direct.c_str(), 1);
}

int Run(std::span<const char* const> words) {
    const std::string_view first = words.empty() ? "" : words.front();
    Platform::Arguments arguments(words.empty() ? words : words.subspan(1));
    if (first == "--help") {
        std::printf("%s", Help);
        return 0;
    }
    for (const App::Role& role : App::Roles()) {
        if (first != role.option) continue;
        if (!arguments.IsEmpty()) throw Platform::Arguments::Unknown(arguments.Next());
        return role.run();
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
    ReachThisMachineWithoutProxy();
    Marrowvale::FindTrustedAuthorities();
    try {
        return Run({arguments + 1, static_cast<size_t>(count - 1)});
    } catch (const std::exception& error) {
        std::fprintf(stderr, "tennis: %s\n", error.what());
        return 1;
    }
}
