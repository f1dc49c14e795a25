#pragma once

#include <functional>
#include <vector>

namespace Gameplay {

struct MatchPresentation;

// A function that adds one visible or audible feature to a client's match. It creates scene objects and adds systems.
// The objects that it receives live as long as the match world.
//
// The parts in a list run in order, so each part can use what earlier parts have created. The camera comes first, then
// the match screen, then everything else.
using PresentationPart = std::function<void(MatchPresentation&)>;
using PresentationParts = std::vector<PresentationPart>;

}  // namespace Gameplay
