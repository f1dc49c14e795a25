#pragma once

#include "platform/math/Color.h"
#include "platform/scene/Behaviour.h"
#include "stage/rendering/ShaderValues.h"

namespace Platform {

// Sunlight in the object's forward direction, with ambient light from the sky and the ground. If several lights include
// the layer of an object, only the one that was enabled last lights it.
class Light : public Behaviour {
public:
    Color color{0.80f, 0.72f, 0.60f};
    Color sky{0.52f, 0.56f, 0.64f};
    Color ground{0.36f, 0.34f, 0.36f};
    Color shadow{0.25f, 0.3f, 0.62f, 0.55f};  // colour of shadows on the ground; its alpha is their strength
    float groundHeight = 0.012f;              // where shadows are drawn: just above the court
    uint32_t layers = ~0u;                    // the layers that it lights, one bit each

    // Passes the light to the shaders. Call this after you have changed a value or the direction of the light.
    void Apply();
    const ShaderValues& Values() const { return values; }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    ShaderValues values;
};

}  // namespace Platform
