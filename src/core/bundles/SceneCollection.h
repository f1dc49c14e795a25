#pragma once

#include <string>

#include "platform/data/Fields.h"

namespace Gameplay {

// Refers to an arena's scene. Two references mean the same arena when they are the same asset.
struct SceneCollection {
    std::string AssetBundleName;  // loaded by whoever asks for the arena
    std::string AssetSceneName;

    FIELDS(AssetBundleName, AssetSceneName)
};

}  // namespace Gameplay
