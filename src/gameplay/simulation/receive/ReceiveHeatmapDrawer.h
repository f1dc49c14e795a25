#pragma once

#include "gameplay/simulation/receive/ReceiveCandidates.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Draws all positions from which the player could have received the ball, for debugging. Only development clients have
// such a drawer.
class ReceiveHeatmapDrawer : public Platform::Behaviour {
public:
    virtual void Draw(Vector3 receivePosition, const ReceiveCandidates::Samples& ballPositions,
                      const std::vector<ScoreData>& scores) = 0;
};

}  // namespace Gameplay
