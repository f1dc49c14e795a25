#pragma once

#include <string_view>
#include <vector>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/loop/Event.h"

namespace Gameplay {

// Requests a sound when a ball hits something, including the net. Create this system after the balls, because it
// subscribes to their events.
class ECSBallSoundRequestSystem final : public Ecs::IExecuteSystem {
public:
    ECSBallSoundRequestSystem(GameContext& game, GameStateContext& gameState);
    void Execute() override;

private:
    void OnBallHit(Platform::SceneObject& ball, float strength, std::string_view tag);

    GameContext& game;
    const Ecs::Group<GameEntity>&visibleBalls, &flyingBalls;
    const Ecs::Group<GameStateEntity>& terrains;
    std::vector<Platform::Subscription> hits;
};

class ECSBallMachineSoundRequestSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSBallMachineSoundRequestSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>&launches, &machines;
};

}  // namespace Gameplay
