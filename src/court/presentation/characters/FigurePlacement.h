#pragma once

#include "platform/math/Vector3.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Moves a player's character model to where it looks right, relative to its parent, the player's object. The simulation
// places players level with the ball that they hit, but real players hit it in front of their body. The model therefore
// stands slightly behind the simulated player. Sudden starts, stops and corrections by the match server are smoothed
// over some frames. If the distance is large, for example between two rallies, the model moves at once.
class FigurePlacement final : public Platform::Behaviour {
public:
    void OnLateFrame() override;
    // Runs before the animator, so that everything that follows the model uses its new position.
    int Order() const override { return -1001; }

private:
    Platform::Vector3 place, velocity, lag, lagVelocity;
};

}  // namespace Gameplay
