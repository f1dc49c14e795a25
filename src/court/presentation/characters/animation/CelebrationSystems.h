#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Lets a player celebrate as soon as the visible ball has decided the rally, without waiting for the new score.
class ECSCelebrationAddSystem final : public Ecs::IExecuteSystem {
public:
    ECSCelebrationAddSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    void CheckGoodBall(const GameEntity& ball) const;
    void CheckBadBall(const GameEntity& ball, const Platform::Rect& court) const;

    GameContext& game;
    const Ecs::Group<GameEntity>&goodBalls, &badBalls, &receivers, &receiversWithPlan;
    const Ecs::Group<GameStateEntity>& matches;
};

class ECSCelebrationRemoveSystem final : public Ecs::IExecuteSystem {
public:
    ECSCelebrationRemoveSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& celebrating;
    const Ecs::Group<GameStateEntity>& serveStarts;
};

// Plays an animation for each celebration, and a special one for the winner of the match.
class ECSCelebrationPlaySystem final : public Ecs::IExecuteSystem {
public:
    ECSCelebrationPlaySystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    bool HasWonMatchPoint(Team team) const;

    GameContext& game;
    const Ecs::Group<GameEntity>&celebrating, &players;
    const Ecs::Group<GameStateEntity>&matches, &endedMatches;
};

// Moves the camera closer to the celebrating player, and back again when the display of the new score covers the court.
class ECSCelebrationCameraSystem final : public Ecs::IExecuteSystem {
public:
    ECSCelebrationCameraSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>&celebrating, &cameras;
    const Ecs::Group<GameStateEntity>& shownScores;
};

class ECSCelebrationSystems final : public Feature {
public:
    explicit ECSCelebrationSystems(Contexts& contexts) : Feature("Celebration Systems") {
        Add<ECSCelebrationAddSystem>(contexts.game(), contexts.gameState());
        Add<ECSCelebrationRemoveSystem>(contexts.game(), contexts.gameState());
        Add<ECSCelebrationPlaySystem>(contexts.game(), contexts.gameState());
        Add<ECSCelebrationCameraSystem>(contexts.game(), contexts.gameState());
    }
};

}  // namespace Gameplay
