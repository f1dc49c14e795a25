#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Adds a called point to the match's score when its official review is over. Without a review, the point is added after
// a shorter wait.
class ECSScoreUpdateSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSScoreUpdateSystem(GameStateContext& gameState);
    void Execute() override;

    // Adds a point to `score`. If the opponent has the advantage, takes the advantage away instead.
    static void IncreasePlayerScore(int32_t& score, int32_t& opponentScore, int32_t pointsToWin);

private:
    const Ecs::Group<GameStateEntity>& scores;
    const Ecs::Group<GameStateEntity>& reviewed;
    const Ecs::Group<GameStateEntity>& clear;
    const Ecs::Group<GameStateEntity>& skipped;
};

}  // namespace Gameplay
