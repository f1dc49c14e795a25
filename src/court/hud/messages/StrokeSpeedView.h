#pragma once

#include "court/presentation/surroundings/MessageVFX.h"
#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "stage/ui/layout/RectTransform.h"
#include "ui/animation/UIFxActionPlayer.h"

// Beside the court after a stroke: a gauge with its power, its speed, and a word if it was hard.
class StrokeSpeedView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::RectTransform> gauge, power, chip;
    Platform::Ref<Platform::Text> speed;
    Platform::Ref<Gameplay::RefereeMessageVFX> word;
    Platform::Ref<UIFxActionPlayer> showing;

    // The power goes from 0 to 1. It stands on the right, unless its player does.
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
