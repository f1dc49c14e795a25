#pragma once

#include "platform/math/Vector3.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Puts a player's figure, which is the object below his, where it looks right. The match lets him meet the
// ball beside him: the figure stands a little behind that, and strikes before itself. The match lets him run
// and stop within a step, and the server may correct his place: the figure needs some frames for that. Only
// from far away does it jump, as between two rallies.
class FigurePlacement final : public Platform::Behaviour {
public:
    void OnLateFrame() override;
    // Before the animator, so that all that follows the figure finds it in its place.
    int Order() const override { return -1001; }

private:
    Platform::Vector3 place, velocity, lag, lagVelocity;
};

}  // namespace Gameplay
