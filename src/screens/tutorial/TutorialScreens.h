#pragma once

#include <functional>

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class UITutorialOverlayViewController;
class UIViewControllerFactory;

// A new player's road: he chooses who he is and what he is called, and learns to play. The exit leads on to the hub.
// Who comes back goes on where he left off.
struct NewPlayerRequest {
    using Screen = UI::ViewController;
    std::function<void()> exit;
};

// Asks a new player who he wants to be.
struct CharacterSelectRequest {
    using Screen = UI::ViewController;

    bool showDescriptions = false;
    std::function<void()> onSelected;  // the back-end has agreed, and the screen has gone
    std::function<void()> onClicked = {}, onConfirmed = {};
};

// The first lessons on the court that is open, and the match at their end. Who comes back goes on where he left off.
struct TutorialRequest {
    using Screen = UI::ViewController;
    std::function<void()> exit;
};

// The player practises on the court that is open, for a minute or until he has enough.
struct TimeTrialRequest {
    using Screen = UI::ViewController;
    std::function<void()> exit;
};

// Points with a hand at things on the screen below.
struct TutorialOverlayRequest {
    using Screen = UITutorialOverlayViewController;
};

void AddTutorialScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
