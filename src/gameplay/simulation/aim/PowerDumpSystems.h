#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

struct GameConfig;

// A ball that came hard, or that was hard to reach, cannot be returned as fast as the swipe asks for.
class ECSStrokePowerDumpSystem final : public Ecs::IExecuteSystem {
public:
    ECSStrokePowerDumpSystem(const GameConfig& config, GameContext& game);
    void Execute() override;

private:
    const GameConfig& config;
    const Ecs::Group<GameEntity>& balls;
    const Ecs::Group<GameEntity>& players;
};

// A label of development clients.
class PowerDumpDebugVisual : public Platform::Behaviour {
public:
    // For two seconds.
    virtual void Show(const std::string& text) = 0;
};

// Tells what each kind of power dump would make of the receiver's aim.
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
