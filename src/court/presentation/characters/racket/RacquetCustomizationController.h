#pragma once

#include <cstddef>

#include "platform/data/Fields.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// A racket that is a single mesh with one material each for the grip, the frame and the strings. The materials are
// found by their indexes.
class RacquetCustomizationController final : public Platform::Behaviour {
public:
    void SetRacquetMaterials(const std::shared_ptr<Platform::Material>& grip,
                             const std::shared_ptr<Platform::Material>& frame,
                             const std::shared_ptr<Platform::Material>& strings) {
        auto& materials = meshRenderer->materials;
        materials.at(static_cast<size_t>(materialGripIndex)) = grip;
        materials.at(static_cast<size_t>(materialFrameIndex)) = frame;
        materials.at(static_cast<size_t>(materialStringsIndex)) = strings;
    }

    FIELDS(meshRenderer, materialFrameIndex, materialGripIndex, materialStringsIndex)

private:
    Platform::Ref<Platform::Renderer> meshRenderer;
    int32_t materialFrameIndex = 0, materialGripIndex = 0, materialStringsIndex = 0;
};

}  // namespace Gameplay
