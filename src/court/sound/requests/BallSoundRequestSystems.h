#pragma once

#include <string_view>
#include <vector>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/loop/Event.h"

namespace Gameplay {

// Hears what the balls touch that are there when it is made, and what the net does to one in flight.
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
