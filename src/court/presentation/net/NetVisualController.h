#pragma once

#include "stage/physics/Cloth.h"

namespace Gameplay {

// Stands on the net that is seen, tagged "NetVisual".
class NetVisualController final : public Platform::Behaviour {
public:
    Platform::Cloth* Cloth() const { return Object().Get<Platform::Cloth>(); }
};

}  // namespace Gameplay
