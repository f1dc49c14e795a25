#pragma once

#include <span>

namespace App {

// A kind of server that the program can run as, and the command-line option for it. `run` returns the exit code once
// the server has been asked to end. It throws a std::exception if the server can't start.
struct Role {
    const char* option;
    int (*run)();
};

std::span<const Role> Roles();

int RunServer();
int RunBackend();

}  // namespace App
