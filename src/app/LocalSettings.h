#pragma once

#include "backend/BackendServer.h"
#include "server/settings/ServerDefines.h"

// The settings of this process, which come from environment variables. Addresses that aren't set there are those of the
// back-end in BuildSettings.
namespace App {

// Returns true if the environment variable exists and isn't empty.
bool IsSet(const char* variable);

// Returns the id of a match server on this machine. This is the machine's name, or "match-server" if the back-end
// already has that name or a URL can't contain it.
std::string NameOfServerOn(const std::string& machine);
// The next two functions throw a DataError if a setting is invalid or a required secret is missing.
Marrowvale::ServerDefines ServerSettings();
Backend::BackendSettings BackendSettings();
// Returns the folder for data on the player's device, including the player's account. If the back-end is on another
// machine, this is a separate subfolder, because each server has its own accounts and keys.
std::filesystem::path DeviceFolder();
// Returns how many frames per second a window shows.
int FrameRate();
// Returns true if the environment names a cluster's etcd or NATS server, or if these settings turn on gRPC.
bool IsClusterSet(const Marrowvale::ServerDefines& settings);

// Sets which messages are logged. Throws a DataError if the settings contain an unknown log level.
void SetLogLevel(const Marrowvale::ServerDefines& settings);
// Starts the log of this process. It has one JSON object per line, with the names of the app and the machine.
void StartLog(const char* app, const Marrowvale::ServerDefines& settings);

}  // namespace App
