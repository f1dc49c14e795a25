#pragma once

#include "platform/math/Color.h"
#include "platform/scene/Behaviour.h"
#include "stage/rendering/ShaderValues.h"

namespace Platform {

// A sun, which shines along its object's forward direction, with the light that sky and ground send back. Everything is
// lit by one: of those that light its layer, the one that was enabled last.
class Light : public Behaviour {
public:
    Color color{0.80f, 0.72f, 0.60f};
    Color sky{0.52f, 0.56f, 0.64f};
    Color ground{0.36f, 0.34f, 0.36f};
    Color shadow{0.25f, 0.3f, 0.62f, 0.55f};  // of the shadows on the ground, and how strong they are
    float groundHeight = 0.012f;              // where those lie: just above the court
    uint32_t layers = ~0u;                    // that it lights, one bit for each

    // Hands the values on to the shaders; after a change of them, or of the direction.
    void Apply();
    const ShaderValues& Values() const { return values; }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    ShaderValues values;
};

}  // namespace Platform
