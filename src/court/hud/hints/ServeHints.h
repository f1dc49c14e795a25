#pragma once

#include "match/building/MatchPresentation.h"
#include "metagame/caches/CacheCollection.h"

namespace Gameplay {

// A hand that swipes over the court, hidden until a system shows it.
void AddSwipeHint(MatchPresentation& match);

// Lets a match of the first tour show its player how to serve, as long as he needs it.
PresentationPart ServeHints(const Metagame::CacheCollection& caches);

}  // namespace Gameplay
