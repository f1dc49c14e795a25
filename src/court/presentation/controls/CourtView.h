#pragma once

#include "gameplay/simulation/aim/IScreenProjection.h"
#include "stage/rendering/Camera.h"

namespace Gameplay {

// The camera through which the player currently sees the court. Touches are converted into places on the court with
// this camera, so code that switches to another camera must set it here. Get the shared instance with
// ServiceOf<CourtView>(engine).
class CourtView final : public IScreenProjection {
public:
    explicit CourtView(Platform::Engine&) {}

    Platform::Ref<Platform::Camera> camera;

    // Returns (0, 0) if there is no camera.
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
