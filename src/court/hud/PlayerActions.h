#pragma once

#include <string>

#include "ecs/contexts/Contexts.h"

// The actions that buttons on the match's screen trigger. Each action is sent to the match server with the player's
// next input.
namespace Gameplay {

void ForfeitMatch(Contexts& contexts);
void ShowEmoji(Contexts& contexts, const std::string& emojiId);

}  // namespace Gameplay
