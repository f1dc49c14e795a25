#pragma once

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// Tells the renderer beside it which area counts, so that it is drawn where the ball would be out. The area stands
// upright, one metre wide and high before it is scaled.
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
