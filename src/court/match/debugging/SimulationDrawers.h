#pragma once

#include "gameplay/simulation/receive/ReceiveHeatmapDrawer.h"
#include "gameplay/simulation/walking/AutomaticWalkDrawer.h"

// What the simulation thought when it sent a player somewhere. Hidden until there is something to show.

namespace Gameplay {

class DebugLines;

// The points of the ball's path, and above each candidate its score: red where the player would come too late.
class ReceiveHeatmapLines final : public ReceiveHeatmapDrawer {
public:
    // For five seconds.
    void Draw(Vector3 receivePosition, const ReceiveCandidates::Samples& ballPositions,
              const std::vector<ScoreData>& scores) override;
    void Clear();

    void OnCreated() override;

private:
    void Draw(DebugLines& lines) const;

    Vector3 receivePosition;
    ReceiveCandidates::Samples ballData{};
    std::vector<ScoreData> scoreData;
};

// The walk, and the places from which it was planned.
class AutomaticWalkLines final : public AutomaticWalkDrawer {
    using Vector3 = Platform::Vector3;

public:
    void Draw(Vector3 strokePosition, Vector3 targetPosition, Vector3 walkPosition, Vector3 offsetPosition) override;
    void Clear();

    void OnCreated() override;

private:
    Vector3 strokePosition, targetPosition, walkPosition, offsetPosition;
};

}  // namespace Gameplay
