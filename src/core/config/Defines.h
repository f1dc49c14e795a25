#pragma once

#include <chrono>
#include <cstdint>
#include <string>

#include "core/logging/LogEvent.h"

namespace Marrowvale {
class Preferences;
}

// What is fixed when the game is built. Addresses and keys stand in BuildSettings.
namespace Marrowvale::Defines {

inline constexpr int gameplayVersion = 1;                                          // of replays
inline constexpr const char* replayVersion = "3";                                  // rises with the rules of a match
inline constexpr const char* certificateFullPath = "certificate.crt";              // of the metagame connection
inline constexpr const char* platform = "android";                                 // the folder of downloaded bundles
inline constexpr const char* EMPTY_UUID = "00000000-0000-0000-0000-000000000000";  // "none" wherever an id is wanted
// Without an input for so long, a player counts as inactive.
inline constexpr std::chrono::seconds HostingCountdown{15};
inline constexpr bool ShowCharacterCamera = false;
inline constexpr bool CurrentPlayer = true;  // of a replay's two players the one whose character is shown
inline constexpr bool ShowDebugInfo = false;
inline constexpr LogLevel logEventLevel = LogLevel::Error;  // of the client

inline constexpr int ENERGY_MESSAGE_COOL_TIME = 86400;
inline constexpr int GUILD_MAKE_PRICE = 50;  // clubs go by the prices and limits of backend/topics/guild instead
inline constexpr int MAX_FREE_LIFE_COUNT = 3;
inline constexpr int GUILD_MINIMUM_JOIN_LEVEL = 6;       // likewise
inline constexpr int DEFAULT_MAX_GUILD_USER_COUNT = 30;  // likewise
inline constexpr int NET_TIMEOUT = 15;

std::string termsOfServiceURL();
std::string privacyPoliceURL();
std::string ReplayShareUrl();

// What the program has allocated, in whole megabytes.
int64_t GetTotalMemoryMB();
// From 400 MB on, gives what is free back to the system. A good moment is before a match.
bool CheckUnloadUnusedAssets();

// Whether notices of friends' match challenges are shown.
bool ChallengeNotificationsEnabled(const Preferences& preferences);
void SetChallengeNotificationsEnabled(Preferences& preferences, bool enabled);

}  // namespace Marrowvale::Defines
