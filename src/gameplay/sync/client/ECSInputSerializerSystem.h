#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "net/client/IMatchStateClient.h"

namespace Gameplay {

// Sends all inputs that the local player made in this tick as one message. Sends nothing if there are none.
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
