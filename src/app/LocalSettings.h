#pragma once

#include "backend/BackendServer.h"
#include "platform/loop/Engine.h"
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
// Whether the environment names the servers through which a cluster works.
bool IsClusterSet();

// How much is logged. Throws a DataError for a level that there is not.
void SetLogLevel(const Marrowvale::ServerDefines& settings);
// The process's log: one JSON object a line, each with the name of the app and the machine.
void StartLog(const char* app, const Marrowvale::ServerDefines& settings);
// Where events and error reports go: to the collector of the settings, or into a file of the app below local/reports.
// Tells first how the last run has broken off, if it has.
void StartReports(Platform::Engine& engine, const std::string& app);
// Reports what an engine catches since nobody else has, as long as it is kept.
[[nodiscard]] Platform::Subscription ReportExceptions(Platform::Engine& engine);
// For whoever may end at once: returns when they have left, or in three seconds.
void SendReports(Platform::Engine& engine);

}  // namespace App
