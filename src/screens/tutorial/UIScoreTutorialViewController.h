#pragma once

#include "screens/tutorial/UITutorialDialogViewController.h"

// A dialog that leaves the player time to look at the score first. It appears after a delay, and taps can't close it
// until a little later.
class UIScoreTutorialViewController final : public UITutorialDialogViewController {
public:
    using UITutorialDialogViewController::UITutorialDialogViewController;

    void Setup(const std::string& text, std::function<void()> onDismiss) override;
    void Present() override {}  // Setup() makes it appear
};
