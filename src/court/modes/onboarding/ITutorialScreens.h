#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Marrowvale::UI {
class ViewController;
}

namespace Gameplay {

// Shows the instructions of a tutorial over the court. They disappear when the player taps, or after a moment.
class ITutorialScreens {
public:
    struct Page {
        std::string text;
        std::function<void()> onTurned = {};
        // If this is set, a hand next to the text shows a swipe. The function returns the direction of the swipe in
        // degrees, clockwise from straight up. It's called only when the page is shown, because the camera isn't in
        // place earlier.
        std::function<float()> swipe = {};
    };

    virtual ~ITutorialScreens() = default;
    // Sets the match screen, on top of which the instructions appear.
    virtual void SetScreen(Marrowvale::UI::ViewController& screen) = 0;
    // Shows the pages one after the other in a dialog, which closes after the last one.
    virtual void ShowDialog(std::vector<Page> pages) = 0;
    // Shows the goal that the player has to reach.
    virtual void ShowGoal(const std::string& goal, std::function<void()> onDismissed) = 0;
};

}  // namespace Gameplay
