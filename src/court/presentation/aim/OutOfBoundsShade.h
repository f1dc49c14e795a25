#pragma once

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// Makes the renderer on the same object draw only where the ball would be out. To do so, tells the renderer's shader
// which area is in bounds. The local scale of `area` is its size in metres: x across the court, y along the court.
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
