#pragma once

#include "court/modes/onboarding/ITutorialScreens.h"

namespace Gameplay {

// Skips the dialogs of the tutorial: turns all pages immediately, without showing them.
class HastyReader : public ITutorialScreens {
public:
    void SetScreen(Marrowvale::UI::ViewController&) override {}
    void ShowDialog(std::vector<Page> pages) override {
        for (const Page& page : pages) {
            if (page.onTurned) page.onTurned();
        }
    }
    void ShowGoal(const std::string&, std::function<void()> onDismissed) override { onDismissed(); }
};

}  // namespace Gameplay
