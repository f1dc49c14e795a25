#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

struct GameConfig;

// Shows the umpire's call, such as "out" or "fault", at the moment when the ball on the screen bounces for the first
// time. If the ball lands close to a line, there is no call, because an official review decides.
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

// Shows the result of an official review when a quarter of the review's time is left.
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
