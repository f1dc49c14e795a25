#pragma once

#include <string>

#include "ecs/contexts/Contexts.h"

// The actions behind the buttons on the match's screen. They are sent to the match server together with the player's
// next input.
namespace Gameplay {

void ForfeitMatch(Contexts& contexts);
void ShowEmoji(Contexts& contexts, const std::string& emojiId);

}  // namespace Gameplay
