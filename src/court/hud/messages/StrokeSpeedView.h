#pragma once

#include "court/presentation/surroundings/MessageVFX.h"
#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "stage/ui/layout/RectTransform.h"
#include "ui/animation/UIFxActionPlayer.h"

// Shows the power of a stroke as a gauge next to the court, together with the ball's speed. If the stroke was hard, a
// word such as "Hard!" appears, too.
class StrokeSpeedView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::RectTransform> gauge, power, chip;
    Platform::Ref<Platform::Text> speed;
    Platform::Ref<Gameplay::RefereeMessageVFX> word;
    Platform::Ref<UIFxActionPlayer> showing;

    // `power` is from 0 to 1. The view appears on the left of the screen if `onLeft` is set, and otherwise on the
    // right.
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
