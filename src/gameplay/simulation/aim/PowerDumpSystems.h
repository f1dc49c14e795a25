#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

struct GameConfig;

// Slows down strokes if the incoming ball was hard to play, for example because it was fast or hard to reach. Very easy
// balls can make a stroke faster. Serves aren't affected.
class ECSStrokePowerDumpSystem final : public Ecs::IExecuteSystem {
public:
    ECSStrokePowerDumpSystem(const GameConfig& config, GameContext& game);
    void Execute() override;

private:
    const GameConfig& config;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& players;
};

// A text label that only development clients have.
class PowerDumpDebugVisual : public Platform::Behaviour {
public:
    // Shows the text for two seconds.
    virtual void Show(const std::string& text) = 0;
};

// Shows the flight times that each kind of power dump would give the receiver's stroke.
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
