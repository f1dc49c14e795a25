#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Records the tick in which the serving player stopped moving. The player starts to bounce the ball a moment later.
class ECSServeIdleLifecycleSystem final : public Ecs::IExecuteSystem {
public:
    ECSServeIdleLifecycleSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>&becomingIdle, &moving, &idle;
    const Ecs::Group<GameStateEntity>& serveStarts;
};

// While the serving player is waiting, makes them bounce the ball on the ground again and again.
class ECSServeBounceAnimationLifecycleSystem final : public Ecs::IExecuteSystem {
public:
    ECSServeBounceAnimationLifecycleSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    void Begin(GameEntity& server) const;

    GameContext& game;
    const Ecs::Group<GameEntity>&bouncing, &interrupted, &ready;
    const Ecs::Group<GameStateEntity>&serveStarts, &endedGames;
};

class ECSServeBounceAnimationSystems final : public Feature {
public:
    explicit ECSServeBounceAnimationSystems(Contexts& contexts) : Feature("Serve Bounce Animation Systems") {
        Add<ECSServeIdleLifecycleSystem>(contexts.game(), contexts.gameState());
        Add<ECSServeBounceAnimationLifecycleSystem>(contexts.game(), contexts.gameState());
    }
};

}  // namespace Gameplay
