#pragma once

#include <cstdint>
#include <string_view>

namespace Metagame {

enum class PlayerOnlineStatus : int32_t { Online, Offline, Playing, Finding };

namespace PlayerOnlineStatusUtils {

inline constexpr const char* kOnline = "online";
inline constexpr const char* kOffline = "offline";
inline constexpr const char* kPlaying = "playing";
inline constexpr const char* kFinding = "finding";

// Converts the back-end's name for a status. Unknown names count as offline.
constexpr PlayerOnlineStatus Convert(std::string_view status) {
    if (status == kOnline) return PlayerOnlineStatus::Online;
    if (status == kPlaying) return PlayerOnlineStatus::Playing;
    if (status == kFinding) return PlayerOnlineStatus::Finding;
    return PlayerOnlineStatus::Offline;
}
constexpr const char* Convert(PlayerOnlineStatus status) {
    switch (status) {
        case PlayerOnlineStatus::Online: return kOnline;
        case PlayerOnlineStatus::Playing: return kPlaying;
        case PlayerOnlineStatus::Finding: return kFinding;
        default: return kOffline;
    }
}

}  // namespace PlayerOnlineStatusUtils

}  // namespace Metagame
