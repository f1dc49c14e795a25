#pragma once

#include "gameplay/simulation/receive/ReceiveCandidates.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Draws what a receive position was chosen from. Development clients have one.
class ReceiveHeatmapDrawer : public Platform::Behaviour {
public:
    virtual void Draw(Vector3 receivePosition, const ReceiveCandidates::Samples& ballPositions,
                      const std::vector<ScoreData>& scores) = 0;
};

}  // namespace Gameplay
