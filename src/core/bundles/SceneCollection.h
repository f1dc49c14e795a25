#pragma once

#include <string>

#include "platform/data/Fields.h"

namespace Gameplay {

// The scene of an arena, and the bundle that contains it. Arenas are compared by address, so share the loaded asset
// instead of copying it.
struct SceneCollection {
    std::string AssetBundleName;  // must be loaded before the scene
    std::string AssetSceneName;

    FIELDS(AssetBundleName, AssetSceneName)
};

}  // namespace Gameplay
