#pragma once

#include "match/building/MatchPresentation.h"

namespace Gameplay {

// Of whoever practises: it stands still behind his baseline, above the near stand.
void AddPracticeCamera(MatchPresentation& match);

}  // namespace Gameplay
