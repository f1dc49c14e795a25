#pragma once

#include <string>

#include "ecs/contexts/Contexts.h"

// Actions that the local player takes with buttons on the match's screen. They are sent to the server with the player's
// next input.
namespace Gameplay {

void GiveUp(Contexts& contexts);
void ShowEmoji(Contexts& contexts, const std::string& emojiId);

}  // namespace Gameplay
