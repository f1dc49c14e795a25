#pragma once

#include "platform/scene/SceneObject.h"
#include "stage/rendering/CommonProperties.h"
#include "stage/rendering/Renderer.h"

namespace Arenas {

class AudienceSeat final : public Platform::Behaviour {
public:
    void UpdateSeatParams(Platform::Color color) {
        if (auto* renderer = Object().Get<Platform::Renderer>()) {
            renderer->values.Set(Platform::Properties::Color, color);
        }
    }
};

}  // namespace Arenas
