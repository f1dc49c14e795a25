#pragma once

#include "gameplay/simulation/receive/ReceiveHeatmapDrawer.h"
#include "gameplay/simulation/walking/AutomaticWalkDrawer.h"

// Debug drawings that show how the simulation chose a player's position. They are hidden until there is something to
// show.

namespace Gameplay {

class DebugLines;

// Draws the points on the ball's path, and a vertical line at each position where the player could receive the ball. A
// higher line means a better score. A red line means that the player would arrive too late.
class ReceiveHeatmapLines final : public ReceiveHeatmapDrawer {
public:
    // Shows the drawing for five seconds.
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

// Draws how the simulation chose the position where a player waits for the opponent's stroke: a line from the ball's
// bounce to this position, and spheres at the points of the calculation.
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
