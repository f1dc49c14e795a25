#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// The systems in this file highlight the service box that the local player must hit, while the player prepares to
// serve.
namespace Gameplay {

class ECSServeAreaVisibilitySystem final : public Ecs::IExecuteSystem {
public:
    ECSServeAreaVisibilitySystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    void HideServeAreas();

    const Ecs::Group<GameEntity>& waitingServers;
    const Ecs::Group<GameEntity>& otherPlayers;
    const Ecs::Group<GameEntity>& hiddenAreas;
    const Ecs::Group<GameEntity>& shownAreas;
    const Ecs::Group<GameStateEntity>& countdowns;
    const Ecs::Group<GameStateEntity>& rallyEnds;
};

class ECSServeAreaPositionSystem final : public Ecs::IExecuteSystem {
public:
    ECSServeAreaPositionSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& areas;
    const Ecs::Group<GameEntity>& servers;
    const Ecs::Group<GameStateEntity>& scores;
};

class ECSServeAreaVisualSystems final : public Feature {
public:
    explicit ECSServeAreaVisualSystems(Contexts& contexts);
};

}  // namespace Gameplay
