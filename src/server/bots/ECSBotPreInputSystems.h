#pragma once

#include "ecs/framework/Systems.h"
#include "gameplay/worlds/RootSystems.h"
#include "server/bots/BotWorld.h"

namespace Gameplay {

// Everything that bots decide in one step.
class ECSBotPreInputSystems final : public Feature {
public:
    explicit ECSBotPreInputSystems(const BotWorld& world);
};

// Fills the row of a server's world that belongs to bots.
void AddBotSystems(const BotWorld& world, RowSystems& rows);

}  // namespace Gameplay
