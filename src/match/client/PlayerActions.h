#pragma once

#include <string>

#include "ecs/contexts/Contexts.h"

// What the player of a client's world does with the buttons of the match's screen. The server hears of it
// with his next input.
namespace Gameplay {

void GiveUp(Contexts& contexts);
void ShowEmoji(Contexts& contexts, const std::string& emojiId);
// In place of an emoji while the chat is switched off.
void TellThatChatIsMuted(GameContext& game, const std::string& message);

}  // namespace Gameplay
