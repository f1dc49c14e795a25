/*
 * Puts the materials of grip, frame and strings into their places on a single renderer. The places
 * are numbers that come in through Describe, so they have to fit the order of materials in the
 * mesh.
 */
#pragma once

#include <cstddef>

#include "platform/stage/rendering/Renderer.h"

namespace Gameplay {

// A racket of one mesh, whose materials are told apart by their places.
class RacquetCustomizationController final : public Platform::Behaviour {
public:
    void SetRacquetMaterials(const std::shared_ptr<Platform::Material>& grip,
                             const std::shared_ptr<Platform::Material>& frame,
                             const std::shared_ptr<Platform::Material>& strings) {
        // A reference, so that the renderer's own list changes.
        auto& materials = meshRenderer->materials;
        // The list must already be long enough, as nothing is added to it. A negative number
        // becomes a huge one by the cast and is out of range too. Places that are equal overwrite
        // each other, and the strings come last.
        materials.at(static_cast<size_t>(materialGripIndex)) = grip;
        materials.at(static_cast<size_t>(materialFrameIndex)) = frame;
        materials.at(static_cast<size_t>(materialStringsIndex)) = strings;
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("meshRenderer", self.meshRenderer);
        visit("materialFrameIndex", self.materialFrameIndex);
        visit("materialGripIndex", self.materialGripIndex);
        visit("materialStringsIndex", self.materialStringsIndex);
    }

private:
    Platform::Ref<Platform::Renderer> meshRenderer;
    int32_t materialFrameIndex = 0, materialGripIndex = 0, materialStringsIndex = 0;
};

}  // namespace Gameplay
