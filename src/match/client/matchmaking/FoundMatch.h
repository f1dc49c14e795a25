#pragma once

#include "core/device/Preferences.h"
#include "core/util/SimpleJson.h"
#include "gameplay/simulation/tuning/GameRemoteConfig.h"

namespace Metagame {

// How the back-end wants the match that it has found to run. The device remembers it, for matches without a
// back-end.
inline Gameplay::GameRemoteConfig TakeRemoteConfig(const boost::json::object& found,
                                                   Marrowvale::Preferences& preferences) {
    const auto config =
        Gameplay::GameRemoteConfig::FromJson(Utils::Get<boost::json::object>(found, "gameplayConfig"));
    if (!config.IsValid()) throw Platform::DataError("A match cannot run with this gameplayConfig");
    if (config != Gameplay::GameRemoteConfig::Stored(preferences)) config.Store(preferences);
    return config;
}

}  // namespace Metagame
