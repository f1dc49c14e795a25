#pragma once

#include "platform/math/Vector3.h"
#include "platform/scene/Behaviour.h"
#include "platform/scene/Ref.h"

namespace Platform {
class Animator;
}

namespace Gameplay {

// A player who looks at the ball while he runs elsewhere turns his legs where he goes. Stands beside the
// animator, and turns the hips below the body that it has posed.
class LegDirection final : public Platform::Behaviour {
public:
    void OnCreated() override;
    void OnLateFrame() override;
    int Order() const override { return -999; }

private:
    float WantedTurn(Platform::Vector3 velocity) const;

    Platform::Ref<Platform::Animator> animator;
    Platform::Ref<Platform::SceneObject> hips, spine;
    Platform::Vector3 place;
    float turn = 0.0f;  // in degrees, to the right
};

}  // namespace Gameplay
