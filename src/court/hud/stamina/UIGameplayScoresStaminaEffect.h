#pragma once

#include "platform/math/Color.h"
#include "platform/tween/Tween.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "ui/graphics/UICustomGradient.h"

// The glow around a stamina bar when little stamina is left. It fades in, pulses and fades out.
class UIGameplayScoresStaminaEffect final : public Platform::UiBehaviour {
public:
    Platform::Ref<UICustomGradient> gradient;
    Platform::Ref<Platform::CanvasGroup> canvasGroup;
    float alphaOscillationRange = 0.15f;
    float animationTime = 0.4f;  // in seconds, per colour change or half a pulse
    float seconds = 0.6f;        // how long the whole glow takes to brighten or dim

    Platform::Color32 CurrentColor() const { return currentColor; }
    void SetCurrentColor(Platform::Color32 color);

    // Fades the glow to this colour. Afterwards, the glow pulses if `pulse` is set, and otherwise turns off.
    void StartColorAnimationCoroutines(Platform::Color32 color, bool pulse);
    void SetColor(Platform::Color32 color, bool pulse) { StartColorAnimationCoroutines(color, pulse); }
    void Off();

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override { alphaAnimation.Kill(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("gradient", self.gradient);
        visit("canvasGroup", self.canvasGroup);
        visit("range", self.alphaOscillationRange);
        visit("change", self.animationTime);
        visit("seconds", self.seconds);
    }

private:
    enum class Motion { None, Going, Pulsing };

    bool IsOn() const { return gradient->Object().IsActive(); }
    void SetOn(bool on);
    void Go();
    void Pulse();

    Motion motion = Motion::None;
    Platform::Color32 currentColor, origin, target, pulseColor;
    bool pulsesThen = false;
    float elapsed = 0.0f;
    float direction = 1.0f;
    Platform::TweenSequence alphaAnimation;
};
