#pragma once

#include <string>

#include "ecs/contexts/Contexts.h"

// What the local player can do with buttons on the match's screen. These actions are sent to the match server together
// with the player's next input.
namespace Gameplay {

void ForfeitMatch(Contexts& contexts);
void ShowEmoji(Contexts& contexts, const std::string& emojiId);

}  // namespace Gameplay
