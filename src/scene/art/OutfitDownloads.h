#pragma once

#include <functional>
#include <string>

#include "core/tasks/Singleton.h"

namespace Marrowvale {

// Gets the outfits that do not ship with the game, once somebody is to be seen in one. A service of the engine.
class OutfitDownloads {
public:
    explicit OutfitDownloads(Platform::Engine&) {}

    // Told by whoever has the bundles. It calls back once the outfit is there, and not when it cannot be had.
    std::function<void(const std::string& skinId, std::function<void()> onLoaded)> load = [](const auto&, const auto&) {
    };
};

}  // namespace Marrowvale
