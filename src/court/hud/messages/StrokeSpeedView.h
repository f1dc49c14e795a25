#pragma once

#include "court/presentation/surroundings/MessageVFX.h"
#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "stage/ui/layout/RectTransform.h"
#include "ui/animation/UIFxActionPlayer.h"

// Shows the power of a stroke as a gauge next to the court, with the ball's speed, and a word if the stroke was hard.
class StrokeSpeedView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::RectTransform> gauge, power, chip;
    Platform::Ref<Platform::Text> speed;
    Platform::Ref<Gameplay::RefereeMessageVFX> word;
    Platform::Ref<UIFxActionPlayer> showing;

    // The power is from 0 to 1. The view is on the right of the screen unless onLeft is set.
    void Show(float kilometresPerHour, float power, bool onLeft);

    void OnCreated() override;
    void OnDestroyed() override { rising.Kill(); }

    FIELDS(gauge, power, chip, speed, word, showing)

private:
    void Mirror();

    Platform::Tween rising;
    Platform::Subscription turning;
    bool isOnLeft = false;
};
