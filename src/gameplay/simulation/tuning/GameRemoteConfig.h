#pragma once

#include <boost/json/fwd.hpp>

namespace Marrowvale {
class Preferences;
}

namespace Gameplay {

// What the back-end decides about every match, and what a match without it is played with.
struct GameRemoteConfig {
    float MaxTTL = 2.25f;          // the longest a stroke may take to land, in seconds
    float FixedDeltaTime = 0.05f;  // the length of a step

    // From a back-end's answer; a value that is missing or makes no sense keeps its default.
    static GameRemoteConfig FromJson(const boost::json::object& json);

    // What this device last received, for matches without a back-end.
    static GameRemoteConfig Stored(const Marrowvale::Preferences& preferences);
    // Throws a DataError when the device cannot keep it.
    void Store(Marrowvale::Preferences& preferences) const;

    // Whether a match can be played with it. To be asked of what comes out of a file.
    bool IsValid() const;

    friend bool operator==(const GameRemoteConfig&, const GameRemoteConfig&) = default;
};

}  // namespace Gameplay
