#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

struct GameConfig;

// Slows down strokes after an incoming ball that was hard to play, for example because it was fast or far away. After a
// very easy ball, the stroke can even be faster. Serves aren't affected.
class ECSStrokePowerDumpSystem final : public Ecs::IExecuteSystem {
public:
    ECSStrokePowerDumpSystem(const GameConfig& config, GameContext& game);
    void Execute() override;

private:
    const GameConfig& config;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& players;
};

// A text label on which development clients show the flight times of a stroke.
class PowerDumpDebugVisual : public Platform::Behaviour {
public:
    // Shows the text for two seconds.
    virtual void Show(const std::string& text) = 0;
};

// Shows developers how long the receiver's stroke would fly with each variant of the power dump, which is the loss of
// speed after a ball that was hard to play.
class ECSStrokePowerDumpDebugVisualSystem final : public Ecs::IExecuteSystem {
public:
    ECSStrokePowerDumpDebugVisualSystem(const GameConfig& config, GameContext& game);
    void Execute() override;

private:
    const GameConfig& config;
    const Ecs::Group<GameEntity>& visuals;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
