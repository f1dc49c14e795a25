#pragma once

#include <functional>
#include <vector>

namespace Gameplay {

struct MatchPresentation;

// Adds one feature to what players see and hear of a match: creates scene objects, stores them in components, and adds
// systems. The objects that it receives live as long as the match world. The parts of a list run in order, so each part
// can use what earlier parts have created. The camera comes first, then the match screen, then everything else.
using PresentationPart = std::function<void(MatchPresentation&)>;
using PresentationParts = std::vector<PresentationPart>;

}  // namespace Gameplay
