#pragma once

#include "stage/Stage.h"

namespace Arenas {

// Sets the colour of shadows on the ground. A light in the scene can override this colour.
class PlanarShadowConfig final : public Platform::Behaviour {
public:
    Platform::Color planarShadowColor{0.25f, 0.3f, 0.62f, 0.75f};

    void UpdatePlanarShadowUniforms() {
        Platform::Stage::Of(GetEngine())->rendering.Globals().Set("_PlanarShadowColor", planarShadowColor);
    }
    void OnStart() override { UpdatePlanarShadowUniforms(); }
};

}  // namespace Arenas
