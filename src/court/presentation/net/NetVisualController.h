#pragma once

#include "stage/physics/Cloth.h"

namespace Gameplay {

// Gives access to the cloth of the visible net. Add it to the object with the tag "NetVisual".
class NetVisualController final : public Platform::Behaviour {
public:
    Platform::Cloth* Cloth() const { return Object().Get<Platform::Cloth>(); }
};

}  // namespace Gameplay
