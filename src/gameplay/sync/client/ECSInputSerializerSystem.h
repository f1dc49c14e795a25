#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "net/client/IMatchStateClient.h"

namespace Gameplay {

// Sends what the local player did in this tick, in one message; nothing when there is nothing.
class ECSInputSerializerSystem final : public Ecs::IExecuteSystem {
public:
    ECSInputSerializerSystem(IMatchStateClient& client, GameContext& game, InputContext& input);
    void Execute() override;

private:
    IMatchStateClient& client;
    InputContext& input;
    const Ecs::Group<GameEntity>& localPlayers;
};

}  // namespace Gameplay
