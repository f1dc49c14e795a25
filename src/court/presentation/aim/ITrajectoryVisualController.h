#pragma once

#include "flight/BallTrajectoryPreview.h"
#include "platform/math/Color.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Shows a preview of the path that the ball will take after the player's swipe.
class ITrajectoryVisualController {
public:
    virtual ~ITrajectoryVisualController() = default;
    virtual void Hide() = 0;
    // Shows the path of `trajectory`. PlayFadeAnimation() later fades it out over `timeToLand` seconds.
    virtual void SetVisual(const BallTrajectoryPreview& trajectory, float timeToLand) = 0;
    virtual void SetColor(Platform::Color color) = 0;
    virtual Platform::SceneObject& HostObject() const = 0;
    virtual void PlayFadeAnimation() = 0;
};

class NullTrajectoryVisualController final : public Platform::Behaviour, public ITrajectoryVisualController {
public:
    void Hide() override {}
    void SetVisual(const BallTrajectoryPreview&, float) override {}
    void SetColor(Platform::Color) override {}
    Platform::SceneObject& HostObject() const override { return Object(); }
    void PlayFadeAnimation() override {}
};

}  // namespace Gameplay
