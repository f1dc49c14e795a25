#pragma once

#include <string>

#include "platform/data/Fields.h"

namespace Gameplay {

// Names an arena's scene. Arenas are compared by address, so pass the loaded asset around and don't copy it.
struct SceneCollection {
    std::string AssetBundleName;  // must be loaded before the scene
    std::string AssetSceneName;

    FIELDS(AssetBundleName, AssetSceneName)
};

}  // namespace Gameplay
