#include "ui/widgets/UIAnimatedButton.h"

#include "platform/loop/Engine.h"
#include "ui/views/Framework.h"

using namespace Platform;

void UIAnimatedButton::ScaleTo(Vector3 scale) {
    tween.Kill();
    const Ref<SceneObject> target = &Target();
    tween = GetEngine().tweens.To([target] { return target->transform.localScale; }, scale, 0.1f,
                                  [target](Vector3 value) { target->transform.localScale = value; });
    tween.SetObject(*target);
}

void UIAnimatedButton::OnPointerDown(PointerEvent& event) {
    Button::OnPointerDown(event);
    if (!IsInteractable()) return;
    // Store the button's original scale, unless the button is still shrinking or growing from the last press. Other
    // animations, such as the button's appearance, also change the scale, so complete them first.
    if (!tween.IsActive() && !isPointerDown) {
        GetEngine().tweens.Complete(Target());
        originalScale = Target().transform.localScale;
    }
    isPointerDown = true;
    Vector3 reduced = originalScale;
    if (scaleAxisX) reduced.x *= scaleFactor;
    if (scaleAxisY) reduced.y *= scaleFactor;
    ScaleTo(reduced);
    onHeld(true);
}

void UIAnimatedButton::OnPointerUp(PointerEvent& event) {
    Button::OnPointerUp(event);
    Release();
    if (std::exchange(isPointerDown, false)) onHeld(false);
}

// Releases the button if it's hidden while it's pressed, because a hidden button doesn't receive OnPointerUp().
void UIAnimatedButton::OnDisabled() {
    Button::OnDisabled();
    // If the object is still active here, it's being destroyed together with its screen. Don't access other objects
    // then, because they might already be destroyed.
    const bool isEnding = Object().IsActiveInHierarchy();
    if (isEnding || !std::exchange(isPointerDown, false)) return;
    tween.Kill();
    Target().transform.localScale = originalScale;
    onHeld(false);
}

void UIAnimatedButton::Release() {
    if (isPointerDown) ScaleTo(originalScale);
}

void UIAnimatedButton::OnPointerClick(PointerEvent& event) {
    // Play the sound first, because the event handlers of the click might disable the button.
    if (IsInteractable()) Marrowvale::UI::Framework::Of(GetEngine()).playButtonSound(soundType);
    Button::OnPointerClick(event);
}
