#pragma once

#include <boost/json/fwd.hpp>

namespace Marrowvale {
class Preferences;
}

namespace Gameplay {

// Match settings that the back-end sends. Matches without a back-end use the last settings that this device received,
// or the defaults below.
struct GameRemoteConfig {
    float MaxTTL = 2.25f;          // the maximum time until a ball lands, in seconds
    float FixedDeltaTime = 0.05f;  // the length of a tick, in seconds

    // Reads the settings from a response of the back-end. Missing or invalid values keep their defaults.
    static GameRemoteConfig FromJson(const boost::json::object& json);

    // Returns the last settings that this device received, for matches without a back-end.
    static GameRemoteConfig Stored(const Marrowvale::Preferences& preferences);
    // Saves the settings on this device. Throws a DataError if that isn't possible.
    void Store(Marrowvale::Preferences& preferences) const;

    // Returns true if a match can be played with these settings. Check this for settings that come from a file.
    bool IsValid() const;

    friend bool operator==(const GameRemoteConfig&, const GameRemoteConfig&) = default;
};

}  // namespace Gameplay
