#pragma once

#include "backend/BackendServer.h"
#include "server/settings/ServerDefines.h"

// Reads this process's settings from environment variables. Uses the addresses from BuildSettings if the environment
// contains none.
namespace App {

// Returns true if the environment variable exists and isn't empty.
bool IsSet(const char* variable);

// Returns the id of a match server that runs on `machine`. This is the machine's name, or "match-server" if the
// back-end already uses that name as its id, or if the name can't be part of a URL.
std::string NameOfServerOn(const std::string& machine);
// ServerSettings and BackendSettings throw a DataError if a setting is invalid or a required secret is missing.
Marrowvale::ServerDefines ServerSettings();
Backend::BackendSettings BackendSettings();
// Returns the settings of a match server whose back-end runs in this process.
Marrowvale::ServerDefines ServerSettingsFor(uint16_t backendPort, const std::string& password);
// Returns the settings of a back-end that only this process uses. It takes any free ports and has its own secrets,
// because the settings in players' archives don't contain those of servers.
Backend::BackendSettings PrivateBackendSettings();
// Returns the folder in which the game stores the player's account and other local data. If the back-end is on another
// machine, this is a separate subfolder, because each back-end has its own accounts and keys.
std::filesystem::path DeviceFolder();
// Returns how many frames per second the game's window shows.
int FrameRate();
// Returns true if this server belongs to a cluster. That is the case if the environment names an etcd or NATS server,
// or if the settings turn on gRPC.
bool IsClusterSet(const Marrowvale::ServerDefines& settings);

// Sets the lowest level of the messages to log. Throws a DataError if the level in the settings is invalid.
void SetLogLevel(const Marrowvale::ServerDefines& settings);
// Starts the log of this process. Each line is a JSON object that includes the names of the app and the machine.
void StartLog(const char* app, const Marrowvale::ServerDefines& settings);

}  // namespace App
