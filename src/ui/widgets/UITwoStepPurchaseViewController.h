/*
 * Swaps one button for another in two steps. OnCreated() leaves only the first button active, and
 * ShowConfirmationButton() then exchanges the two, with a transition for either half if one is
 * set.
 */
#pragma once

#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"

// Prevents accidental purchases. A tap on the first button only replaces it with a second button, which confirms the
// purchase.
class UITwoStepPurchaseViewController final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Button> firstButton, confirmationButton;
    Platform::Ref<UIFxActionPlayer> outTransition, inTransition;

    void ShowConfirmationButton() {
        if (outTransition) {
            // With a transition, the first button stays active until the callback runs. Without
            // one, it's deactivated at once.
            outTransition->Play(0.0, [this] { firstButton->Object().SetActive(false); });
        } else {
            firstButton->Object().SetActive(false);
        }
        if (inTransition) inTransition->Play();
        confirmationButton->Object().SetActive(true);
    }

    void OnCreated() override {
        firstButton->Object().SetActive(true);
        confirmationButton->Object().SetActive(false);
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("first", self.firstButton);
        visit("confirmation", self.confirmationButton);
        // Both transitions are optional, so ShowConfirmationButton() checks each for null.
        visit("outTransition", self.outTransition, Platform::MayBeMissing);
        visit("inTransition", self.inTransition, Platform::MayBeMissing);
    }
};
