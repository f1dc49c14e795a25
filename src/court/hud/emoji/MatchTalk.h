#pragma once

#include "court/hud/emoji/UIExpressionHandler.h"
#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Shows the emoji and phrases that players send, in bubbles next to their heads. The match's screen and characters must
// already exist.
void AddMatchTalk(MatchPresentation& match);
// Adds the panel with which the local player sends emoji and phrases. Call AddMatchTalk() first.
void AddEmojiPanel(MatchPresentation& match);
// Creates the bubbles of one player for the end screen. The caller must set a position calculator.
std::unique_ptr<UIExpressionHandler> CreateMatchEndExpressionHandler(Contexts& match, bool isOpponent);

}  // namespace Gameplay
