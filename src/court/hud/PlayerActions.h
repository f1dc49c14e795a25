#pragma once

#include <string>

#include "ecs/contexts/Contexts.h"

// What the player of a client's world does with the buttons of the match's screen. The server hears of it
// with his next input.
namespace Gameplay {

void GiveUp(Contexts& contexts);
void ShowEmoji(Contexts& contexts, const std::string& emojiId);

}  // namespace Gameplay
