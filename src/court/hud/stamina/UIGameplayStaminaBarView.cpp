/*
 * Turns stamina values into two shares: `fill` for the main bar and `buffFill` for the extra
 * stamina from the racket string. SetStamina() calculates them from the numbers given to Setup(),
 * and updates the bar's renderers directly. OnLateFrame() passes shares and colours on to the
 * other parts. SetRegularEffect() and SetHandicappedEffect() write the same colour and flag, so
 * the last call before OnLateFrame() counts.
 */
#include "court/hud/stamina/UIGameplayStaminaBarView.h"

#include "platform/loop/Engine.h"

using namespace Platform;

void UIGameplayStaminaBarView::OnCreated() {
    if (!staminaIcon) return;
    const Vector3& own = Object().transform.localScale;
    // Takes the signs of the bar's own scale, so that the punch of a mirrored bar is mirrored,
    // too.
    const Vector3 punch{std::copysign(1.0f, own.x), std::copysign(1.0f, own.y), 1.0f};
    Transform& icon = staminaIcon->transform;
    pulseSequence = GetEngine().tweens.Sequence();
    pulseSequence
        .Append(GetEngine().tweens.Punch([&icon] { return icon.localScale; }, punch, 0.7f, 2.0f, 1.0f,
                                         [&icon](const Vector3& scale) { icon.localScale = scale; }))
        .SetLoops(-1)
        .SetObject(*this);
    // Waits until SetStamina() finds extra stamina.
    pulseSequence.Pause();
}

void UIGameplayStaminaBarView::SetUpPlayer(bool isPlayer) {
    if (filledSprite) filledSprite->Object().SetActive(isPlayer);
    if (opponentFilledSprite) opponentFilledSprite->Object().SetActive(!isPlayer);
}

void UIGameplayStaminaBarView::Setup(float max, float multiplier, float rally) {
    maxStamina = max;
    buffMultiplier = multiplier;
    rallyStamina = rally;
    fill = 1.0f;
    buffFill = 0.0f;
}

void UIGameplayStaminaBarView::SetStamina(float value, bool isPlayer) {
    // With a maximum of 120 and a multiplier of 1.2, base is 100 and added is 20. If a rally
    // starts at 120 and the value falls to 110, buffFill is (20 - 10) / 100 = 0.1 and fill stays
    // at 1. At 90, buffFill is 0 and fill is 0.9. The multiplier must not be 0.
    const float base = maxStamina / buffMultiplier;
    const float added = maxStamina - base;
    if (added != 0.0f) {
        buffFill = std::max(added - (rallyStamina - value), 0.0f) / base;
        if (buffRenderer) {
            buffRenderer->Object().SetActive(true);
            buffRenderer->OwnMaterial().values.Set("_uMaxFill", buffFill);
        }
        // Starts the pulse only if it isn't running yet, because restarting it on each call would
        // hold it at its beginning.
        if (!pulseSequence.IsPlaying() && buffFill > 0.0f) {
            pulseSequence.Restart();
        } else if (pulseSequence.IsPlaying() && buffFill <= 0.0f) {
            // Puts the icon back to its initial size before pausing.
            pulseSequence.GoTo(0.0f);
            pulseSequence.Pause();
        }
    }
    // As long as the player has extra stamina from the racket string, the main bar doesn't shrink: it keeps its value
    // from the start of the rally.
    fill = std::min({rallyStamina - added, value, base}) / base;
    if (const auto& renderer = isPlayer ? filledSprite : opponentFilledSprite) ShowInWorld(*renderer);
    constexpr float Unseen = 0.002f;
    // Closes part of the gap in each call: a speed of 5 and a frame of 0.02 s give a tenth. The
    // clamp prevents overshooting in long frames.
    followedFill += (buffFill - followedFill) * Mathf::Clamp01(followThroughSpeed * GetEngine().time.deltaTime);
    // The steps get smaller and smaller, so the last bit is skipped to reach the exact value.
    if (std::abs(followedFill - buffFill) < Unseen) followedFill = buffFill;
}

void UIGameplayStaminaBarView::ShowInWorld(MeshRenderer& renderer) {
    // The material and the low-stamina effect are touched only when the share has changed.
    if (fill == shownInWorld) return;
    shownInWorld = fill;
    const bool isLow = fill < LowFill;
    if (vfx) vfx->SetActive(isLow);
    renderer.OwnMaterial().values.Set("_uMaxFill", fill);
}

void UIGameplayStaminaBarView::ShowColor() {
    shownColor = barColor;
    if (staminaImage) staminaImage->SetColor(barColor);
    for (const auto& renderer : {filledSprite, opponentFilledSprite}) {
        if (renderer) renderer->OwnMaterial().values.Set("_Color", barColor);
    }
}

void UIGameplayStaminaBarView::SetRegularEffect() {
    isHandicapped = false;
    // Uses the share from the latest SetStamina(), so that has to be called first.
    const bool isLow = fill < LowFill;
    barColor = isLow ? mediumStamina : fullStamina;
    if (!effect) return;
    if (isLow) {
        effect->StartColorAnimationCoroutines(lowStaminaEffect, true);
    } else {
        effect->Off();
    }
}

void UIGameplayStaminaBarView::SetHandicappedEffect() {
    isHandicapped = true;
    barColor = lowStamina;
}

void UIGameplayStaminaBarView::OnLateFrame() {
    if (stamina) stamina->SetValue(fill);
    if (buff) buff->SetValue(buffFill);
    if (buffFollower) buffFollower->SetValue(followedFill);
    if (barColor != shownColor) ShowColor();
    // Particles are started or stopped only when the handicap changes, not in every frame.
    if (!lowStaminaParticles || isHandicapped == isSweating) return;
    isSweating = isHandicapped;
    if (isSweating) {
        lowStaminaParticles->Play();
    } else {
        lowStaminaParticles->Stop();
    }
}
