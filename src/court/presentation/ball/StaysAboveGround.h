#pragma once

#include "platform/data/Fields.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Lifts a model that is drawn larger than its real size, so that it doesn't sink into the ground.
class StaysAboveGround final : public Platform::Behaviour {
public:
    void OnLateFrame() override {
        Platform::Transform& place = Object().transform;
        place.localPosition = {};
        Platform::Vector3 position = place.Position();
        const float drawnRadius = radius * place.Scale().y;
        if (position.y >= drawnRadius) return;
        position.y = drawnRadius;
        place.SetPosition(position);
    }
    int Order() const override { return 890; }

    FIELDS(radius)

private:
    float radius = 0.5f;  // the model's radius before scaling
};

}  // namespace Gameplay
