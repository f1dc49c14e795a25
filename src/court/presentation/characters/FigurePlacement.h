#pragma once

#include "platform/math/Vector3.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Moves a player's character model, which is a child of the player's object, to where it looks right. In the
// simulation, players meet the ball beside their body, so the model stands slightly further back and hits the ball in
// front of its body. Sudden starts, stops and corrections by the match server are smoothed over some frames. The model
// jumps only if the distance is large, for example between two rallies.
class FigurePlacement final : public Platform::Behaviour {
public:
    void OnLateFrame() override;
    // Runs before the animator, so that everything that follows the model uses its new position.
    int Order() const override { return -1001; }

private:
    Platform::Vector3 place, velocity, lag, lagVelocity;
};

}  // namespace Gameplay
