#pragma once

#include "court/presentation/aim/ITrajectoryVisualController.h"
#include "platform/data/Fields.h"
#include "stage/animation/Animator.h"
#include "stage/rendering/LineRenderer.h"

namespace Gameplay {

// The way as a line, which its animator lets fade.
class TrajectoryVisualController final : public Platform::Behaviour, public ITrajectoryVisualController {
public:
    void Hide() override { PlayFadeAnimation(); }
    void SetVisual(const BallTrajectoryPreview& trajectory, float timeToLand) override;
    void SetColor(Platform::Color) override {}  // its material tells
    Platform::SceneObject& HostObject() const override { return Object(); }
    // Nothing while it fades.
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
