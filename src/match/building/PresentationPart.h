#pragma once

#include <functional>
#include <vector>

namespace Gameplay {

struct MatchPresentation;

// One package's share of what is seen and heard of a match: it makes its scene objects, puts them into components and
// adds its systems. What it is handed lives as long as the world. Parts run in the order of their list, so a part finds
// what earlier ones made in their components: the camera, then the screen of the match, then all else.
using PresentationPart = std::function<void(MatchPresentation&)>;
using PresentationParts = std::vector<PresentationPart>;

}  // namespace Gameplay
