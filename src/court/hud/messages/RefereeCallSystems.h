#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Calls what the ball was when it is seen to come down. Those close to a line are for the official review.
class ECSRefereeMessageSystem final : public Ecs::IExecuteSystem {
public:
    ECSRefereeMessageSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    void Call(const GameEntity& view, const GameEntity& ball) const;

    GameContext& game;
    const Ecs::Group<GameStateEntity>& matches;
    const Ecs::Group<GameEntity>&views, &balls;
};

// Calls what the official review has shown, while its last quarter runs.
class ECSRefereeOfficialReviewMessageSystem final : public Ecs::IExecuteSystem {
public:
    ECSRefereeOfficialReviewMessageSystem(const GameConfig& config, GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    void CallIn() const;
    void CallOut() const;

    const GameConfig& config;
    const Ecs::Group<GameStateEntity>& reviews;
    const Ecs::Group<GameEntity>&views, &lineReferees, &balls;
};

}  // namespace Gameplay
