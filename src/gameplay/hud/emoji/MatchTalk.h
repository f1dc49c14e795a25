#pragma once

#include "gameplay/hud/emoji/UIExpressionHandler.h"
#include "match/building/MatchPresentation.h"

namespace Gameplay {

// What the players say to each other, in bubbles beside their heads. Comes after the screen and the characters.
void AddMatchTalk(MatchPresentation& match);

// The player wants to see none of it.
bool IsChatMuted(Platform::Engine& engine);

// What a player says on the screen of a match's end, at the place that it has for him.
std::unique_ptr<UIExpressionHandler> CreateMatchEndExpressionHandler(Platform::RectTransform& place, bool isLocalPlayer);

}  // namespace Gameplay
