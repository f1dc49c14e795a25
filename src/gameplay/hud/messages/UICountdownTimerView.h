/*
 * Keeps the countdown in the shown text itself, with no number beside it, so reading it means
 * parsing the text.
 */
#pragma once

#include "gameplay/court/surroundings/ICountdownTimer.h"
#include "platform/stage/ui/text/Text.h"

// The seconds that are left for a serve, as a number on the screen.
class UICountdownTimerView final : public Platform::Behaviour, public Gameplay::ICountdownTimer {
public:
    Platform::Ref<Platform::Text> countdownText;

    // Needs a text that begins with a number, since std::stoi throws on anything else; set a
    // countdown before reading one.
    int32_t Countdown() const override { return std::stoi(countdownText->GetText()); }
    void SetCountdown(int32_t value) override { countdownText->SetText(std::to_string(value)); }
    bool Visible() const override { return countdownText->Object().IsActive(); }
    void SetVisible(bool value) override { countdownText->Object().SetActive(value); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("countdownText", self.countdownText);
    }
};
