#pragma once

#include <string>

namespace Gameplay {

// Refers to an arena's scene. Two references mean the same arena when they are the same asset.
struct SceneCollection {
    std::string AssetBundleName;  // loaded by whoever asks for the arena
    std::string AssetSceneName;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("AssetBundleName", self.AssetBundleName);
        visit("AssetSceneName", self.AssetSceneName);
    }
};

}  // namespace Gameplay
