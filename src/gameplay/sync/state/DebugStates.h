#pragma once

#include <string>

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// For developers: states as they were, kept or sent for a look at them later.

namespace Gameplay {

// Feeds the history keepers with the players that are marked for it.
class ECSPlayerHistoryKeeperSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSPlayerHistoryKeeperSystem(GameContext& game);
    void Execute() override;

private:
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& keepers;
};

// Takes serialised states; those of balls and players are entity state records in Base64.
class IDebugStateReceiver {
public:
    virtual ~IDebugStateReceiver() = default;
    virtual void DebugBallState(const std::string& serializedState) = 0;
    virtual void DebugPlayerState(int32_t playerId, const std::string& serializedState) = 0;
    virtual void DebugGameState(const std::string& serializedState) = 0;
};

// Sends the state of every entity that is marked ECSDebugEntity, once. A developer adds it to a world.
class ECSDebugGameplayStateSystem final : public Ecs::IExecuteSystem {
public:
    ECSDebugGameplayStateSystem(GameContext& game, GameStateContext& gameState, IDebugStateReceiver& receiver);
    void Execute() override;

private:
    IDebugStateReceiver& receiver;
    const Ecs::Group<GameEntity>& entities;
    const Ecs::Group<GameStateEntity>& gameStates;
};

}  // namespace Gameplay
