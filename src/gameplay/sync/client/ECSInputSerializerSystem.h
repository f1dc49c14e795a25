#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "net/client/IMatchStateClient.h"

namespace Gameplay {

// In each tick, sends the local player's inputs in a single message. Sends nothing if there are none.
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
