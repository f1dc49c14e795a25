#pragma once

#include "stage/rendering/Light.h"
#include "stage/rendering/Renderer.h"

namespace Arenas {

// For a camera that looks over a stand and leaves it out: its picture ends in the colour of the ground, as if that went
// on.
class GroundBackground final : public Platform::Behaviour {
public:
    void OnLateFrame() override;

private:
    Platform::Ref<Platform::Renderer> ground;
    Platform::Ref<Platform::Light> sun;
};

}  // namespace Arenas
