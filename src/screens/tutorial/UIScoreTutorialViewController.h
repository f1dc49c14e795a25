#pragma once

#include "screens/tutorial/UITutorialDialogViewController.h"

// A dialog that leaves time to see the score first: it comes late, and may be tapped away only later still.
class UIScoreTutorialViewController final : public UITutorialDialogViewController {
public:
    using UITutorialDialogViewController::UITutorialDialogViewController;

    void Setup(const std::string& text, std::function<void()> onDismiss) override;
    void Present() override {}  // it comes by itself
};
