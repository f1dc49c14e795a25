#pragma once

#include "stage/rendering/Light.h"
#include "stage/rendering/Renderer.h"

namespace Arenas {

// Sets the camera's background to the colour of the lit ground, so that the ground seems to continue into the distance.
class GroundBackground final : public Platform::Behaviour {
public:
    void OnLateFrame() override;

private:
    Platform::Ref<Platform::Renderer> ground;
    Platform::Ref<Platform::Light> sun;
};

}  // namespace Arenas
