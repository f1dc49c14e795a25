/*
 * Declares separate systems for the size, visibility and position of the opponent's ring, which
 * cooperate through the shared ring entities and don't call each other.
 */
#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// The systems in this file show a ring at the opponent's feet. The ring shows how far the opponent's return can miss
// its target.
namespace Gameplay {

struct GameConfig;

class ECSRemotePlayerTrajectoryTargetVisualSizeSystem final : public Ecs::IExecuteSystem {
public:
    ECSRemotePlayerTrajectoryTargetVisualSizeSystem(GameContext& game, const GameConfig& config);
    void Execute() override;

private:
    void SetupRandomVisualSize(const GameEntity& ball) const;
    void SetErrorVisualSize(const GameEntity& player, const GameEntity& ball) const;

    GameContext& game;
    const GameConfig& config;
    // These refer to groups obtained from the context, which must therefore outlive the system. A
    // player can be in several of them at once.
    const Ecs::Group<GameEntity>&balls, &waiting, &aiming, &remoteStrokers, &savedStrokes, &configurations;
};

class ECSRemotePlayerTrajectoryTargetVisibilitySystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSRemotePlayerTrajectoryTargetVisibilitySystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>&balls, &rings;
};

// Needs no context after construction, because it moves the rings in its group directly and looks
// up nothing by ID.
class ECSRemotePlayerTrajectoryTargetVisualPositionSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSRemotePlayerTrajectoryTargetVisualPositionSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>&rings, &waiting;
};

// Runs its systems in the order in which the constructor adds them.
class ECSRemotePlayerErrorVisualSystems final : public Feature {
public:
    ECSRemotePlayerErrorVisualSystems(Contexts& contexts, const GameConfig& config);
};

}  // namespace Gameplay
