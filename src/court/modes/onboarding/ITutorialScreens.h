#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Marrowvale::UI {
class ViewController;
}

namespace Gameplay {

// Shows the texts of a tutorial over the court. They disappear after a tap, or after a moment.
class ITutorialScreens {
public:
    struct Page {
        std::string text;
        std::function<void()> onTurned = {};
        // Returns the direction in which a hand swipes next to the text, in degrees to the right of straight up. Called
        // only when the page is shown, because the camera isn't in place during a match's first step.
        std::function<float()> swipe = {};
    };

    virtual ~ITutorialScreens() = default;
    // Sets the match screen, on top of which everything else appears.
    virtual void SetScreen(Marrowvale::UI::ViewController& screen) = 0;
    // Shows the pages one after the other in a dialog, which closes after the last one.
    virtual void ShowDialog(std::vector<Page> pages) = 0;
    // Shows the goal that the player has to reach.
    virtual void ShowGoal(const std::string& goal, std::function<void()> onDismissed) = 0;
};

}  // namespace Gameplay
