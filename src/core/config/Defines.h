#pragma once

#include <chrono>
#include <cstdint>
#include <string>

#include "core/logging/LogEvent.h"

namespace Marrowvale {
class Preferences;
}

// Constants that are fixed when the game is built. Addresses and keys are in BuildSettings.
namespace Marrowvale::Defines {

inline constexpr int gameplayVersion = 1;                              // stored in every replay
inline constexpr const char* replayVersion = "3";                      // increase it when the rules of a match change
inline constexpr const char* certificateFullPath = "certificate.crt";  // for connections to the metagame server
inline constexpr const char* platform = "android";                     // folder of the downloadable bundles
inline constexpr const char* EMPTY_UUID = "00000000-0000-0000-0000-000000000000";  // an id that means "none"
// If a player doesn't touch the screen for this long during a match, auto-play starts to swipe for them.
inline constexpr std::chrono::seconds HostingCountdown{15};
inline constexpr bool ShowCharacterCamera = false;
inline constexpr bool CurrentPlayer = true;  // has no effect
inline constexpr bool ShowDebugInfo = false;
inline constexpr LogLevel logEventLevel = LogLevel::Error;  // has no effect; LOG_LEVEL sets the level

inline constexpr int ENERGY_MESSAGE_COOL_TIME = 86400;
inline constexpr int GUILD_MAKE_PRICE = 50;  // has no effect; the limits for clubs are in backend/topics/guild
inline constexpr int MAX_FREE_LIFE_COUNT = 3;
inline constexpr int GUILD_MINIMUM_JOIN_LEVEL = 6;       // has no effect
inline constexpr int DEFAULT_MAX_GUILD_USER_COUNT = 30;  // has no effect
inline constexpr int NET_TIMEOUT = 15;

std::string termsOfServiceURL();
std::string privacyPoliceURL();
std::string ReplayShareUrl();

// Returns how much memory the program has allocated, in whole megabytes.
int64_t GetTotalMemoryMB();
// Returns free memory to the operating system if the program has allocated at least 400 MB. Called before a match,
// where a short delay doesn't matter.
bool CheckUnloadUnusedAssets();

// Whether the player is notified when a friend challenges them to a match.
bool ChallengeNotificationsEnabled(const Preferences& preferences);
void SetChallengeNotificationsEnabled(Preferences& preferences, bool enabled);

}  // namespace Marrowvale::Defines
