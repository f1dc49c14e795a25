#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Marrowvale::UI {
class ViewController;
}

namespace Gameplay {

// What a tutorial says over the court. A tap leads on, or a moment.
class ITutorialScreens {
public:
    struct Page {
        std::string text;
        std::function<void()> onTurned = {};
        // Which a hand shows beside it, in degrees to the right of straight ahead. Asked for when the page comes: in
        // its first step a match has not been seen yet.
        std::function<float()> swipe = {};
    };

    virtual ~ITutorialScreens() = default;
    // The screen of the match, over which all the others appear.
    virtual void SetScreen(Marrowvale::UI::ViewController& screen) = 0;
    // One page after the other, in one dialog. It is gone when the last one is turned.
    virtual void ShowDialog(std::vector<Page> pages) = 0;
    // What there is to reach.
    virtual void ShowGoal(const std::string& goal, std::function<void()> onDismissed) = 0;
};

}  // namespace Gameplay
