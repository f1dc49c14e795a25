#pragma once

#include "court/presentation/surroundings/MessageVFX.h"
#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "stage/ui/layout/RectTransform.h"
#include "ui/animation/UIFxActionPlayer.h"

// How good a stroke is. `Missed` means that the ball will go out or into the net, and `Rushed` that the swipe was too
// quick for the player to control the ball.
enum class StrokeVerdict { Good, Missed, Rushed };

// Shows the power of a stroke as a gauge next to the court, together with the ball's speed. If the stroke was both hard
// and good, a word such as "Hard!" appears, too. If the player rushed the stroke, the word says this instead.
class StrokeSpeedView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::RectTransform> gauge, power, chip;
    Platform::Ref<Platform::Text> speed;
    Platform::Ref<Gameplay::RefereeMessageVFX> word;
    Platform::Ref<UIFxActionPlayer> showing;

    // `power` is from 0 to 1. The view appears on the left of the screen if `onLeft` is set, and otherwise on the
    // right.
    void Show(float kilometresPerHour, float power, bool onLeft, StrokeVerdict verdict = StrokeVerdict::Good);

    void OnCreated() override;
    void OnDestroyed() override { rising.Kill(); }

    FIELDS(gauge, power, chip, speed, word, showing)

private:
    void Mirror();

    Platform::Tween rising;
    Platform::Subscription turning;
    bool isOnLeft = false;
};
