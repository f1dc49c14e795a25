#pragma once

#include <span>

namespace App {

// A kind of server that the program can run as, with its command-line option. `run` runs the server until the process
// is asked to end, and returns the exit code. Throws a std::exception if the server can't start.
struct Role {
    const char* option;
    int (*run)();
};

std::span<const Role> Roles();

int RunServer();
int RunBackend();

}  // namespace App
