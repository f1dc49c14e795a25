#pragma once

#include <functional>
#include <vector>

namespace Gameplay {

struct MatchPresentation;

// Adds one feature to what players see and hear of a match: creates scene objects, stores them in components, and adds
// systems. The objects it receives live as long as the world. Parts run in the order of their list, so each one can use
// the components of earlier ones: first the camera, then the match screen, then everything else.
using PresentationPart = std::function<void(MatchPresentation&)>;
using PresentationParts = std::vector<PresentationPart>;

}  // namespace Gameplay
