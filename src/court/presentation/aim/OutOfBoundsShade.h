#pragma once

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// Makes the renderer on the same object draw only on the ground that is out of bounds. The object `area` covers the
// part of the court that is in bounds. Its local scale is the size of this part in metres: x across the court, y along
// the court.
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
