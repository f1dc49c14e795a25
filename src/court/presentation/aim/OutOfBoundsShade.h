#pragma once

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// Tells the shader of the renderer on the same object which area is in bounds, so that it draws only where the ball
// would be out. The area's local scale is its size in metres: x across the court, y along it.
class OutOfBoundsShade final : public Platform::Behaviour {
public:
    void OnLateFrame() override {
        const Platform::Vector3 center = area->transform.Position(), half = area->transform.localScale * 0.5f;
        Object().Get<Platform::Renderer>()->values.Set(
            "_Inbounds", Platform::Vector4{center.x - half.x, center.z - half.y, center.x + half.x, center.z + half.y});
    }

    FIELDS(area)

private:
    Platform::Ref<Platform::SceneObject> area;
};

}  // namespace Gameplay
