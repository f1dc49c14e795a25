#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Gameplay {

// What a tutorial says over the court. A tap leads on.
class ITutorialScreens {
public:
    struct Page {
        std::string text;
        std::function<void()> onTurned = {};
    };

    virtual ~ITutorialScreens() = default;
    // One page after the other, in one dialog. It is gone when the last one is turned.
    virtual void ShowDialog(std::vector<Page> pages) = 0;
    // What there is to reach.
    virtual void ShowGoal(const std::string& goal, std::function<void()> onDismissed) = 0;
};

}  // namespace Gameplay
