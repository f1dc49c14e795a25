#pragma once

#include <map>
#include <string>

#include "stage/StageAssets.h"

namespace Arenas {

// Creates the materials that several arenas use. Each material is created only once and shared by all arenas.
class ArenaSharedAssetsManager {
public:
    explicit ArenaSharedAssetsManager(Platform::StageAssets& assets) : assets(assets) {}

    std::shared_ptr<Platform::Material> CreateInstancedAnimatorMaterial(const std::string& name, bool) {
        const auto [material, isNew] = materials.try_emplace(name);
        if (isNew) material->second = assets.CreateMaterial(name);
        return material->second;
    }

private:
    Platform::StageAssets& assets;
    std::map<std::string, std::shared_ptr<Platform::Material>> materials;
};

}  // namespace Arenas
