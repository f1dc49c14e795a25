#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// Counts the player's hits and misses, for the current round and for the whole exercise.
class ECSPracticeRoundStatsAccumulatorSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPracticeRoundStatsAccumulatorSystem(Contexts& contexts);
    void Execute() override;

private:
    int32_t CountLandings(GroundTargetType type) const;
    int32_t CountSwipeMisses() const;
    int32_t CountOutOfCourtMisses() const;

    GameContext& game;
    GameStateContext& gameState;
    const Ecs::Group<GameStateEntity>& lessons;
    const Ecs::Group<GameEntity>& hits;
    const Ecs::Group<GameEntity>& scores;
    const Ecs::Group<GameEntity>& visuals;
    const Ecs::Group<TimeoutEntity>& dueRequests;
    const Ecs::Group<GameEntity>& receivers;
    const Ecs::Group<GameEntity>& ballsGoingOut;
    const Ecs::Group<InputEntity>& strokes;
    const Ecs::Group<TimeoutEntity>& stopwatches;
};

// Converts the counts to the analytics' format.
template <class Stats>
Analytics::DrillCounts ToDrillCounts(const Stats& stats) {
    // Subtract SideCourtMisses, because OutOfCourtMisses includes them.
    const int32_t farOut = stats.OutOfCourtMisses - stats.SideCourtMisses;
    const float speeds = stats.NormalizedStrokeSpeedAccumulator;
    return {.ballsHit = stats.Hits,
            .inCourtMisses = stats.InCourtMisses,
            .sideCourtMisses = stats.SideCourtMisses,
            .outCourtMisses = farOut,
            .swipeMisses = stats.MissedSwipes,
            .normalizedSwipeSpeed = speeds > 0.0f ? speeds / static_cast<float>(stats.Strokes) : 0.0f,
            .totalStrokes = stats.Strokes};
}

}  // namespace Gameplay
