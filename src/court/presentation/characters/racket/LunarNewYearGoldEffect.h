#pragma once

#include "platform/data/Fields.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// Makes the gold on an object shine more when the object moves faster. At rest, the gold keeps the shine of the latest
// movement.
class LunarNewYearGoldEffect final : public Platform::Behaviour {
public:
    static constexpr float Remap(float value, float from1, float to1, float from2, float to2) {
        return (value - from1) / (to1 - from1) * (to2 - from2) + from2;
    }

    void OnStart() override;
    void OnFrame() override;

    FIELDS(renderer, maxSpeed, minMax)

private:
    Platform::Ref<Platform::Renderer> renderer;
    float maxSpeed = 5.0f;
    Platform::Vector2 minMax{-1.0f, 1.0f};
    Platform::Vector3 transformSpeed, lastPosition;
};

}  // namespace Gameplay
