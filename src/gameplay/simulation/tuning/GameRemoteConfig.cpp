/*
 * Builds the settings from JSON or from the device's preferences, and writes them back to the
 * preferences. Both ways of reading replace each unusable value separately, so one bad value
 * doesn't discard the other.
 */
#include "gameplay/simulation/tuning/GameRemoteConfig.h"

#include <boost/json.hpp>
#include <cmath>

#include "core/device/Preferences.h"

namespace Gameplay {

namespace {

constexpr const char* MaxTTLPrefsKey = "gameplay_max_ttl";
constexpr const char* FixedDeltaTimePrefsKey = "gameplay_fixed_delta_time";

// Rejects NaN and infinity as well as zero and negative numbers.
bool IsDuration(float seconds) { return std::isfinite(seconds) && seconds > 0.0f; }

float DurationOr(float absent, float value) { return IsDuration(value) ? value : absent; }

// Returns 0 for a missing value or one that isn't a number. DurationOr then rejects the 0 and
// takes the default.
float ReadFloat(const boost::json::object& json, const char* name) {
    const boost::json::value* value = json.if_contains(name);
    return value && value->is_number() ? value->to_number<float>() : 0.0f;
}

}  // namespace

GameRemoteConfig GameRemoteConfig::FromJson(const boost::json::object& json) {
    const GameRemoteConfig defaults;
    return {DurationOr(defaults.MaxTTL, ReadFloat(json, "maxTTL")),
            DurationOr(defaults.FixedDeltaTime, ReadFloat(json, "fixedDeltaTime"))};
}

GameRemoteConfig GameRemoteConfig::Stored(const Marrowvale::Preferences& preferences) {
    const GameRemoteConfig defaults;
    return {DurationOr(defaults.MaxTTL, preferences.GetFloat(MaxTTLPrefsKey)),
            DurationOr(defaults.FixedDeltaTime, preferences.GetFloat(FixedDeltaTimePrefsKey))};
}

void GameRemoteConfig::Store(Marrowvale::Preferences& preferences) const {
    // Skips the write if reading the preferences would already give these settings.
    if (*this == Stored(preferences)) return;
    preferences.SetFloat(MaxTTLPrefsKey, MaxTTL);
    preferences.SetFloat(FixedDeltaTimePrefsKey, FixedDeltaTime);
    preferences.Save();
}

// Stricter than the checks while reading: a MaxTTL of 90 passes FromJson but fails here. NaN fails
// too, because its comparisons are false.
bool GameRemoteConfig::IsValid() const {
    return MaxTTL > 0.0f && MaxTTL <= 60.0f && FixedDeltaTime >= 0.001f && FixedDeltaTime <= 1.0f;
}

}  // namespace Gameplay
