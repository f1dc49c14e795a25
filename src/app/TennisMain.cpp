// The program's entry: it plays the role that the first argument names.

#include <cstdio>
#include <exception>
#include <string_view>

#include "app/Roles.h"

int main(int count, char** arguments) {
    constexpr int Misuse = 2;
    const std::string_view option = count == 2 ? arguments[1] : "";
    for (const App::Role& role : App::Roles()) {
        if (option != role.option) continue;
        try {
            return role.run();
        } catch (const std::exception& error) {
            std::fprintf(stderr, "tennis: %s\n", error.what());
            return 1;
        }
    }
    std::FILE* output = option == "--help" ? stdout : stderr;
    std::fprintf(output, "tennis ROLE\n");
    for (const App::Role& role : App::Roles()) std::fprintf(output, "  %-10s %s\n", role.option, role.help);
    std::fprintf(output, "docs/running-a-server.md tells the settings.\n");
    return option == "--help" ? 0 : Misuse;
}
