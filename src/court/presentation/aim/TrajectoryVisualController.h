#pragma once

#include "court/presentation/aim/ITrajectoryVisualController.h"
#include "platform/data/Fields.h"
#include "stage/animation/Animator.h"
#include "stage/rendering/LineRenderer.h"

namespace Gameplay {

// Draws the ball's path as a line. An animation fades the line out.
class TrajectoryVisualController final : public Platform::Behaviour, public ITrajectoryVisualController {
public:
    void Hide() override { PlayFadeAnimation(); }
    void SetVisual(const BallTrajectoryPreview& trajectory, float timeToLand) override;
    void SetColor(Platform::Color) override {}  // unused, because the material sets the colour
    Platform::SceneObject& HostObject() const override { return Object(); }
    // Starts to fade out the line, unless it is fading already.
    void PlayFadeAnimation() override;

    void SetTrajectory(const BallTrajectoryPreview& trajectory);
    void ResetAnimation(float speed);
    void ResetAnimation(bool stopAnimation) { ResetAnimation(stopAnimation ? 0.0f : 1.0f); }

    void OnCreated() override { PlayFadeAnimation(); }

    FIELDS(renderer, animator)

private:
    float animDuration = 0.0f;
    Platform::Ref<Platform::LineRenderer> renderer;
    Platform::Ref<Platform::Animator> animator;
};

}  // namespace Gameplay
