#pragma once

#include "platform/math/Vector3.h"
#include "platform/scene/Behaviour.h"
#include "platform/scene/Ref.h"

namespace Platform {
class Animator;
}

namespace Gameplay {

// Turns the legs in the running direction while the upper body faces the ball. Must be on the animator's object. Runs
// after the animator has set the character's pose.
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
    float turn = 0.0f;  // how far the hips turn to the right, in degrees
};

}  // namespace Gameplay
