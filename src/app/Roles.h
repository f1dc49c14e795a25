#pragma once

#include <span>

namespace App {

// What one process of the program can be. A role runs until it is told to end; what it returns is the exit code. It
// throws a std::exception that says why it cannot begin.
struct Role {
    const char* option;
    int (*run)();
};

std::span<const Role> Roles();

int RunServer();
int RunBackend();

}  // namespace App
