#pragma once

#include "ecs/contexts/Contexts.h"

namespace Server {

// Makes the player forfeit in the match world. Does nothing if the game is already over.
void CreateForfeitInput(Contexts& contexts, int32_t playerId);

}  // namespace Server
