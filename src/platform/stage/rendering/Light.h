#pragma once

#include "platform/math/Color.h"
#include "platform/scene/Behaviour.h"

namespace Platform {

// The sun, which shines along its object's forward direction, with the light that sky and ground send back. One a
// scene: the one that was enabled last counts.
class Light : public Behaviour {
public:
    Color color{0.80f, 0.72f, 0.60f};
    Color sky{0.52f, 0.56f, 0.64f};
    Color ground{0.36f, 0.34f, 0.36f};
    Color shadow{0.25f, 0.3f, 0.62f, 0.55f};  // of the shadows on the ground, and how strong they are

    // Hands the values on to the shaders; after a change of them.
    void Apply();

    void OnEnabled() override { Apply(); }
};

}  // namespace Platform
