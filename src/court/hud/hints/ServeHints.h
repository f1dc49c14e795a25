#pragma once

#include "match/building/MatchPresentation.h"
#include "metagame/caches/CacheCollection.h"

namespace Gameplay {

// Adds an animated hand that swipes over the court. The hand is hidden until a system shows it.
void AddSwipeHint(MatchPresentation& match);

// Adds the hints that show new players how to serve. Does nothing unless the match is in the first arena.
PresentationPart ServeHints(const Metagame::CacheCollection& caches);

}  // namespace Gameplay
