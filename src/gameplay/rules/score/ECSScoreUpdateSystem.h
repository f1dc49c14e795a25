#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Scores the point once its call stands.
class ECSScoreUpdateSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSScoreUpdateSystem(GameStateContext& gameState);
    void Execute() override;

    // With advantage: a point against a side that needs one more to win takes that side back instead.
    static void IncreasePlayerScore(int32_t& score, int32_t& opponentScore, int32_t pointsToWin);

private:
    const Ecs::Group<GameStateEntity>& scores;
    const Ecs::Group<GameStateEntity>& reviewed;
    const Ecs::Group<GameStateEntity>& clear;
    const Ecs::Group<GameStateEntity>& skipped;
};

}  // namespace Gameplay
