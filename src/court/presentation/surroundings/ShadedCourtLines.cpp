/*
 * Darkens the ground during a review by setting colours on the renderer, while the material keeps
 * the original ones.
 */
#include "court/presentation/surroundings/ShadedCourtLines.h"

#include "platform/scene/SceneObject.h"

namespace Gameplay {

namespace {

const Platform::ShaderProperty Surfaces[] = {{"_InnerColor"}, {"_OuterColor"}};

}  // namespace

void ShadedCourtLines::SetGameplayVisual() {
    for (const Platform::ShaderProperty surface : Surfaces) Object().Get<Platform::Renderer>()->values.Remove(surface);
}

void ShadedCourtLines::SetOfficialReviewVisual() {
    constexpr float Darker = 0.7f;
    auto& ground = *Object().Get<Platform::Renderer>();
    for (const Platform::ShaderProperty surface : Surfaces) {
        // Reads the material's colour, not the renderer's, so repeated calls don't darken the
        // ground further. For example, 0.5 always becomes 0.35. Alpha stays unchanged.
        const auto color = ground.materials.front()->values.Get<Platform::Vector4>(surface);
        ground.values.Set(surface, Platform::Vector4{color.x * Darker, color.y * Darker, color.z * Darker, color.w});
    }
}

}  // namespace Gameplay
