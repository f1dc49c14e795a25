#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

namespace Gameplay {

// Asks for a jump of the camera to where its player serves or awaits the serve.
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

// Lets it jump.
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
