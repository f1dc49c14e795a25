#pragma once

#include "stage/rendering/Light.h"
#include "stage/rendering/Renderer.h"

namespace Arenas {

// Gives a camera's background the colour of the lit ground, so that the ground seems to continue. Use this for cameras
// that look beyond a stand without drawing it.
class GroundBackground final : public Platform::Behaviour {
public:
    void OnLateFrame() override;

private:
    Platform::Ref<Platform::Renderer> ground;
    Platform::Ref<Platform::Light> sun;
};

}  // namespace Arenas
