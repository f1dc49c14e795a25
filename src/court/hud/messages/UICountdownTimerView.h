#pragma once

#include "court/presentation/surroundings/ICountdownTimer.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"

// Shows how many seconds are left for a serve, as a number in a ring that slowly empties.
class UICountdownTimerView final : public Platform::Behaviour, public Gameplay::ICountdownTimer {
public:
    Platform::Ref<Platform::SceneObject> clock;
    Platform::Ref<Platform::Picture> ring;
    Platform::Ref<Platform::Text> countdownText;

    int32_t Countdown() const override { return std::stoi(countdownText->GetText()); }
    void SetCountdown(int32_t value) override { countdownText->SetText(std::to_string(value)); }
    bool Visible() const override { return clock->IsActive(); }
    void SetVisible(bool value) override;

    void OnFrame() override;

    FIELDS(clock, ring, countdownText)

private:
    float left = 0.0f;  // time until the ring is empty, in seconds
};
