#pragma once

#include "platform/math/Vector3.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Moves a player's visible figure, a child of the player's object, to where it looks right. In the simulation, players
// meet the ball beside their body, so the figure stands a little further back and strikes in front of itself. Sudden
// starts, stops and corrections by the server are smoothed over some frames. The figure only jumps if the distance is
// large, for example between two rallies.
class FigurePlacement final : public Platform::Behaviour {
public:
    void OnLateFrame() override;
    // Runs before the animator, so that everything that follows the figure finds it in its new place.
    int Order() const override { return -1001; }

private:
    Platform::Vector3 place, velocity, lag, lagVelocity;
};

}  // namespace Gameplay
