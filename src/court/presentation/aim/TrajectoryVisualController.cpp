#include "court/presentation/aim/TrajectoryVisualController.h"

#include "stage/animation/AnimatorId.h"

namespace Gameplay {

void TrajectoryVisualController::SetVisual(const BallTrajectoryPreview& trajectory, float timeToLand) {
    animDuration = timeToLand;
    SetTrajectory(trajectory);
}

void TrajectoryVisualController::SetTrajectory(const BallTrajectoryPreview& trajectory) {
    ResetAnimation(0.0f);
    renderer->SetEnabled(true);
    renderer->positions.resize(trajectory.Steps.size());
    if (trajectory.Steps.size() < 3) return;
    for (size_t i = 0; i < trajectory.Steps.size(); ++i) renderer->positions[i] = trajectory.Steps[i].Position;
}

void TrajectoryVisualController::PlayFadeAnimation() {
    if (animator->speed > 0.0f) return;
    const Platform::AnimationClip* clip = animator->CurrentClip();
    if (clip && animDuration > 0.0f) ResetAnimation(clip->length / animDuration);
}

void TrajectoryVisualController::ResetAnimation(float speed) {
    animator->speed = speed;
    animator->Play(Platform::AnimatorId("anim_TrajectoryVisual"));
}

}  // namespace Gameplay
