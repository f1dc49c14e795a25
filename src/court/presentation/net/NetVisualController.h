#pragma once

#include "stage/physics/Cloth.h"

namespace Gameplay {

// Belongs to the visible net, which has the tag "NetVisual".
class NetVisualController final : public Platform::Behaviour {
public:
    Platform::Cloth* Cloth() const { return Object().Get<Platform::Cloth>(); }
};

}  // namespace Gameplay
