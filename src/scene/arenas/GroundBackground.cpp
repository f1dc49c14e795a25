#include "scene/arenas/GroundBackground.h"

#include <algorithm>

#include "platform/loop/Engine.h"
#include "stage/rendering/Camera.h"

using namespace Platform;

namespace Arenas {

void GroundBackground::OnLateFrame() {
    if (!ground || !sun) {
        const SceneObject* arena = GetEngine().scenes.FindWithTag("GameplayArena");
        const SceneObject* found = arena ? arena->Find("Ground") : nullptr;
        if (!found) return;
        ground = found->Get<Renderer>();
        sun = arena->GetInChildren<Light>();
    }
    static const ShaderProperty Surface("_OuterColor");
    const auto paint = ground->values.Get(Surface, ground->materials.front()->values.Get<Vector4>(Surface));
    // Calculate the light in the same way as the shaders do for horizontal surfaces.
    const float share = std::max(-sun->Object().transform.Forward().y * 0.85f + 0.15f, 0.0f);
    const Color light = sun->sky + sun->color * share;
    Object().Get<Camera>()->background = {paint.x * light.r, paint.y * light.g, paint.z * light.b};
}

}  // namespace Arenas
