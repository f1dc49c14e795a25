#pragma once

#include "ecs/framework/Systems.h"
#include "gameplay/worlds/RootSystems.h"
#include "server/bots/BotWorld.h"

namespace Gameplay {

// Contains all systems that create the inputs of bots.
class ECSBotPreInputSystems final : public Feature {
public:
    explicit ECSBotPreInputSystems(const BotWorld& world);
};

// Adds the bots' systems to the systems of the match server's world. The order of these systems has a place reserved
// for them.
void AddBotSystems(const BotWorld& world, RowSystems& rows);

}  // namespace Gameplay
