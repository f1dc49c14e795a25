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
    // Before it is back, or has come at all, its scale of the moment is not the one to come back to.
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

// Hidden under the finger it hears of no release.
void UIAnimatedButton::OnDisabled() {
    Button::OnDisabled();
    const bool isEnding = Object().IsActiveInHierarchy();  // with its screen, which may have lost parts already
    if (isEnding || !std::exchange(isPointerDown, false)) return;
    tween.Kill();
    Target().transform.localScale = originalScale;
    onHeld(false);
}

void UIAnimatedButton::Release() {
    if (isPointerDown) ScaleTo(originalScale);
}

void UIAnimatedButton::OnPointerClick(PointerEvent& event) {
    // First of all: what the click does may disable the button.
    if (IsInteractable()) Marrowvale::UI::Framework::Of(GetEngine()).playButtonSound(soundType);
    Button::OnPointerClick(event);
}
