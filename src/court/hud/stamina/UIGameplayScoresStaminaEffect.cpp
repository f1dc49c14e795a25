/*
 * Animates the glow in two independent ways. A looping tween changes the opacity of the whole
 * canvas group, while OnFrame() changes the colour of the gradient. A colour change starts in
 * StartColorAnimationCoroutines() and runs in Go(), which then either hands over to Pulse() or
 * hides the glow.
 */
#include "court/hud/stamina/UIGameplayScoresStaminaEffect.h"

#include "platform/loop/Engine.h"

using namespace Platform;

namespace {

// Interpolates one channel of a colour, and rounds the result down.
uint8_t Between(uint8_t from, uint8_t to, float share) {
    // `share` must be between 0 and 1, so that the result fits into a byte. Halfway from 0 to 161,
    // this gives 80.
    return static_cast<uint8_t>(static_cast<float>(from) + (static_cast<float>(to) - static_cast<float>(from)) * share);
}

}  // namespace

void UIGameplayScoresStaminaEffect::OnCreated() {
    const auto fade = [this](float from, float to) {
        return GetEngine().tweens.FromTo(from, to, seconds, [this](float alpha) { canvasGroup->alpha = alpha; });
    };
    alphaAnimation = GetEngine().tweens.Sequence();
    alphaAnimation.Append(fade(0.2f, 0.7f)).Append(fade(0.7f, 0.2f)).SetLoops(-1).SetObject(*this);
    // Comes last, because it pauses the sequence that was built above.
    SetOn(false);
}

// Shows or hides the glow. Pauses the animation of a hidden glow, because it would cause the screen to be redrawn in
// every frame.
void UIGameplayScoresStaminaEffect::SetOn(bool on) {
    gradient->Object().SetActive(on);
    if (on) {
        alphaAnimation.Play();
    } else {
        alphaAnimation.Pause();
    }
}

void UIGameplayScoresStaminaEffect::SetCurrentColor(Color32 color) {
    if (color == currentColor) return;
    currentColor = color;
    gradient->SetColors(Color(color).WithAlpha(0.0f), color);
}

void UIGameplayScoresStaminaEffect::StartColorAnimationCoroutines(Color32 color, bool pulse) {
    target = pulseColor = color;
    if (!IsOn()) {  // start from transparent, but already in the new colour
        target.a = 0;
        SetCurrentColor(target);
        SetOn(true);
    }
    // Read only now, because the block above may have changed currentColor. A glow that is already
    // visible continues from its present colour without a jump.
    origin = currentColor;
    // The fade ends at the lowest alpha of the pulse, so that Pulse() continues smoothly. With an
    // alpha of 200 and a range of 0.15, this is 200 - 38.25, rounded down to 161.
    const float lowest = static_cast<float>(color.a) - alphaOscillationRange * 255.0f;
    target.a = static_cast<uint8_t>(std::max(lowest, 0.0f));
    pulsesThen = pulse;
    elapsed = 0.0f;
    motion = Motion::Going;
}

void UIGameplayScoresStaminaEffect::Off() {
    if (!IsOn()) return;
    Color32 gone = currentColor;
    gone.a = 0;
    StartColorAnimationCoroutines(gone, false);
}

void UIGameplayScoresStaminaEffect::OnFrame() {
    if (motion == Motion::Going) {
        Go();
    } else if (motion == Motion::Pulsing) {
        Pulse();
    }
}

void UIGameplayScoresStaminaEffect::Go() {
    elapsed += GetEngine().time.deltaTime;
    const float share = Mathf::Clamp01(elapsed / animationTime);
    SetCurrentColor({Between(origin.r, target.r, share), Between(origin.g, target.g, share),
                     Between(origin.b, target.b, share), Between(origin.a, target.a, share)});
    if (share < 1.0f) return;
    motion = pulsesThen ? Motion::Pulsing : Motion::None;
    // Pulse() starts at its lowest point and brightens first.
    elapsed = 0.0f;
    direction = 1.0f;
    if (!pulsesThen) SetOn(false);
}

void UIGameplayScoresStaminaEffect::Pulse() {
    elapsed += GetEngine().time.deltaTime * direction;
    const float share = elapsed / animationTime;
    // Maps the share from 0..1 to an offset between -range and +range. An alpha of 200 thus swings
    // between 161 and 238.
    const float offset = alphaOscillationRange * (2.0f * Mathf::Clamp01(share) - 1.0f);
    // The direction is assigned, not negated. If share stays beyond the end for several frames, it
    // still turns around only once.
    if (share >= 1.0f) direction = -1.0f;
    if (share <= 0.0f) direction = 1.0f;
    Color32 color = pulseColor;
    color.a = static_cast<uint8_t>(std::clamp(static_cast<float>(pulseColor.a) + offset * 255.0f, 0.0f, 255.0f));
    SetCurrentColor(color);
}
