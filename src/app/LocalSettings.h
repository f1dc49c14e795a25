#pragma once

#include "backend/BackendServer.h"
#include "server/settings/ServerDefines.h"

// The settings of this process, from its environment. Where that says nothing of the back-end's HTTP side, the one
// beside this process is meant, which the program's own settings describe.
namespace App {

// Whether the environment has a value for it.
bool IsSet(const char* variable);

// That of the machine, which may have any: also that of the back-end beside the server, or "(none)", which no address
// takes.
std::string NameOfServerOn(const std::string& machine);
// Throws a DataError for what makes no sense, and for a secret that is missing.
Marrowvale::ServerDefines ServerSettings();
Backend::BackendSettings BackendSettings();
// What the player's device keeps, his account among it. Somebody else's server has settings and keys of its own, and a
// folder for them below that of the games on this machine.
std::filesystem::path DeviceFolder();
// Of what is shown in a window, a second.
int FrameRate();
// Whether these settings, from the environment, name the servers through which a cluster works, or switch on its gRPC.
bool IsClusterSet(const Marrowvale::ServerDefines& settings);

// How much is logged. Throws a DataError for a level that there is not.
void SetLogLevel(const Marrowvale::ServerDefines& settings);
// The process's log: one JSON object a line, each with the name of the app and the machine.
void StartLog(const char* app, const Marrowvale::ServerDefines& settings);

}  // namespace App
