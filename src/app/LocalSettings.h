#pragma once

#include "backend/BackendServer.h"
#include "server/settings/ServerDefines.h"

// Reads the settings of this process from environment variables. Addresses that aren't set there come from
// BuildSettings.
namespace App {

// Returns true if the environment variable exists and isn't empty.
bool IsSet(const char* variable);

// Returns the id for a match server on this machine. Usually, that is the machine's name. Returns "match-server"
// instead if the back-end already uses that name as its id, or if the name can't be part of a URL.
std::string NameOfServerOn(const std::string& machine);
// ServerSettings and BackendSettings throw a DataError if a setting is invalid or a required secret is missing.
Marrowvale::ServerDefines ServerSettings();
Backend::BackendSettings BackendSettings();
// Returns the folder for the data on the player's device, including the player's account. If the back-end is on another
// machine, returns a separate subfolder, because each back-end has its own accounts and keys.
std::filesystem::path DeviceFolder();
// Returns how many frames per second the game's window shows.
int FrameRate();
// Returns true if the program is part of a cluster of servers: if the environment names an etcd or NATS server, or if
// the settings turn on gRPC.
bool IsClusterSet(const Marrowvale::ServerDefines& settings);

// Sets the lowest level of the messages to log. Throws a DataError if the level in the settings is invalid.
void SetLogLevel(const Marrowvale::ServerDefines& settings);
// Starts the log of this process. Each line is a JSON object that includes the names of the app and the machine.
void StartLog(const char* app, const Marrowvale::ServerDefines& settings);

}  // namespace App
