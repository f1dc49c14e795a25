#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "net/client/IGameplayClient.h"

namespace Gameplay {

// Sends what the local player did in this tick, in one message; nothing when there is nothing.
class ECSInputSerializerSystem final : public Ecs::IExecuteSystem {
public:
    ECSInputSerializerSystem(IGameplayClient& client, GameContext& game, InputContext& input);
    void Execute() override;

private:
    IGameplayClient& client;
    InputContext& input;
    const Ecs::Group<GameEntity>& localPlayers;
};

}  // namespace Gameplay
