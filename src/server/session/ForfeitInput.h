#pragma once

#include "ecs/contexts/Contexts.h"

namespace Server {

// Makes a match world take it that the player gave up. Nothing happens after the end of the game.
void CreateForfeitInput(Contexts& contexts, int32_t playerId);

}  // namespace Server
