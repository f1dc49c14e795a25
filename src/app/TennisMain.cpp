// The program's entry: it plays the role that the first argument names, and without one a match on this machine.

#include <cstdio>
#include <exception>
#include <string_view>

#include "app/Roles.h"
#include "app/play/Play.h"

namespace {

void PrintHelp() {
    std::printf("tennis           plays a match on this machine and tells it as it goes\n%s", App::PlaySettings::Help);
    for (const App::Role& role : App::Roles()) std::printf("tennis %-9s %s\n", role.option, role.help);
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
