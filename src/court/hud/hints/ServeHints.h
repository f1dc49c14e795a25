#pragma once

#include "match/building/MatchPresentation.h"
#include "metagame/caches/CacheCollection.h"

namespace Gameplay {

// Adds an animated hand that swipes over the court. The hand is hidden until a system shows it.
void AddSwipeHint(MatchPresentation& match);

// Adds the hints that show new players how to serve. Only matches of the first tour have these hints.
PresentationPart ServeHints(const Metagame::CacheCollection& caches);

}  // namespace Gameplay
