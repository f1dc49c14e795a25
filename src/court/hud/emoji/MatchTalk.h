#pragma once

#include "court/hud/emoji/UIExpressionHandler.h"
#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Shows the emoji and phrases that players send, in bubbles next to the players' heads. Call this after the match's
// screen and characters have been created.
void AddChatBubbles(MatchPresentation& match);
// Adds the panel with which the local player sends emoji and phrases. Call AddChatBubbles() first.
void AddEmojiPanel(MatchPresentation& match);
// Creates the bubbles that show a player's emoji and phrases on the end screen. Call SetPositionCalculator() on the
// returned handler before you use it.
std::unique_ptr<UIExpressionHandler> CreateMatchEndExpressionHandler(Contexts& match, bool isOpponent);

}  // namespace Gameplay
