#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Before each serve, requests that the camera moves at once to the place where the local player serves or receives.
class ECSServeTeleportCameraSystem final : public Ecs::IExecuteSystem {
public:
    ECSServeTeleportCameraSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    void JumpTo(const GameEntity& player, const GameStateEntity& match);

    GameContext& game;
    const Ecs::Group<GameEntity>&players, &requests;
    const Ecs::Group<GameStateEntity>& serves;
};

// Moves the camera at once to each requested place.
class ECSTeleportCameraSystem final : public Ecs::ReactiveSystem<GameEntity> {
public:
    explicit ECSTeleportCameraSystem(GameContext& game);

protected:
    bool Filter(GameEntity* request) override;
    void Execute(const Entities& requests) override;

private:
    const Ecs::Group<GameEntity>& cameras;
};

}  // namespace Gameplay
