#pragma once

#include "court/hud/emoji/UIExpressionHandler.h"
#include "match/building/MatchPresentation.h"

namespace Gameplay {

// What the players say to each other, in bubbles beside their heads. Comes after the screen and the characters.
void AddMatchTalk(MatchPresentation& match);
// With what he who plays says something. Comes after the talk.
void AddEmojiPanel(MatchPresentation& match);
// For the screen of a match's end, which says where the bubbles stand.
std::unique_ptr<UIExpressionHandler> CreateMatchEndExpressionHandler(Contexts& match, bool isOpponent);

}  // namespace Gameplay
