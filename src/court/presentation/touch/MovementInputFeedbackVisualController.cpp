#include "court/presentation/touch/MovementInputFeedbackVisualController.h"

#include "platform/scene/SceneObject.h"

namespace Gameplay {

using Platform::SceneObject;
using Platform::Vector3;

void MovementInputFeedbackVisualController::ShowTapFeedback(Vector3 position) {
    SceneObject& mark = tapFeedback->Object();
    mark.SetActive(true);
    mark.transform.SetPosition(position);
    tapFeedback->Play("anim_TapArrow");
}

void MovementInputFeedbackVisualController::ShowMovementTarget(Vector3 position) {
    constexpr float SamePlace = 1e-10f;
    SceneObject& mark = moveFeedback->Object();
    if (mark.IsActive() && (mark.transform.Position() - position).SqrMagnitude() < SamePlace) return;
    mark.SetActive(true);
    mark.transform.SetPosition(position);
    const auto& clips = moveFeedback->Clips()->clips;
    const Platform::ClipPlayer::Share share{1.0f / static_cast<float>(clips.size()), 1};
    moveFeedback->Stop();
    for (const auto& [name, clip] : clips) moveFeedback->Blend(name, share);
}

void MovementInputFeedbackVisualController::Hide() {
    moveFeedback->Stop();
    moveFeedback->Object().SetActive(false);
}

void MovementInputFeedbackVisualController::OnFrame() {
    if (!tapFeedback->IsPlaying()) tapFeedback->Object().SetActive(false);
    if (!tapFeedback->IsPlaying() && !moveFeedback->IsPlaying()) Object().SetActive(false);
}

}  // namespace Gameplay
