#pragma once

#include "core/device/Preferences.h"
#include "core/time/DateTime.h"

// The time at which the player last left a guild or withdrew a request to join one. After that, the player must wait
// for a while before they can join a guild.
namespace Marrowvale::LastLeaveGuildTime {

inline constexpr const char* Key = "last_leave_guild_time";

inline DateTime Get(Platform::Engine& engine) {
    return ParseDateTime(Preferences::Of(engine).GetString(Key)).value_or(DateTime());
}
inline void Set(Platform::Engine& engine, DateTime time) {
    Preferences::Of(engine).SetString(Key, FormatRoundTrip(time));
    Preferences::Of(engine).Save();
}

}  // namespace Marrowvale::LastLeaveGuildTime
