#pragma once

#include "gameplay/simulation/aim/IScreenProjection.h"
#include "stage/rendering/Camera.h"

namespace Gameplay {

// Through which camera the player sees the court at the moment; a program has one,
// ServiceOf<CourtView>(engine). Whoever switches to another camera tells it here, so that swipes still go
// where the player sees them go.
class CourtView final : public IScreenProjection {
public:
    explicit CourtView(Platform::Engine&) {}

    Platform::Ref<Platform::Camera> camera;

    // Without a camera nothing is seen anywhere.
    Platform::Vector2 WorldToScreenPoint(Platform::Vector3 point) const override {
        if (!camera) return {};
        const Platform::Vector3 seen = camera->WorldToScreenPoint(point);
        return {seen.x, seen.y};
    }
    Platform::Ray ScreenPointToRay(Platform::Vector2 point) const override {
        return camera ? camera->ScreenPointToRay(point) : Platform::Ray();
    }
};

}  // namespace Gameplay
