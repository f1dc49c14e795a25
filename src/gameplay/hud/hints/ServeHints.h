#pragma once

#include "match/building/MatchPresentation.h"
#include "metagame/caches/CacheCollection.h"

namespace Gameplay {

// Lets a match of the first tour show its player how to serve, as long as he needs it.
PresentationPart ServeHints(const Metagame::CacheCollection& caches);

}  // namespace Gameplay
