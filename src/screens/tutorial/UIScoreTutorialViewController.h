#pragma once

#include "screens/tutorial/UITutorialDialogViewController.h"

// A tutorial dialog about the score. It appears after a delay, so that the player can look at the score first. Taps
// close it only after another short delay.
class UIScoreTutorialViewController final : public UITutorialDialogViewController {
public:
    using UITutorialDialogViewController::UITutorialDialogViewController;

    void Setup(const std::string& text, std::function<void()> onDismiss) override;
    void Present() override {}  // Setup() makes the dialog appear
};
