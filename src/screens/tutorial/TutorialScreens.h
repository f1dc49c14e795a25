#pragma once

#include <functional>

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class UITutorialOverlayViewController;
class UIViewControllerFactory;

// The first steps of a new player: they choose a character and a name, and learn to play. "exit" is called at the end
// and should open the hub. Players who quit earlier continue at the same step next time.
struct NewPlayerRequest {
    using Screen = UI::ViewController;
    std::function<void()> exit;
};

// The screen on which a new player chooses a character.
struct CharacterSelectRequest {
    using Screen = UI::ViewController;

    bool showDescriptions = false;
    // Called after the back-end has confirmed the choice and the screen has closed.
    std::function<void()> onSelected;
    std::function<void()> onClicked = {}, onConfirmed = {};
};

// The first lessons and the match that follows them, played in the arena that is currently open. Players who quit
// earlier continue at the same step next time.
struct TutorialRequest {
    using Screen = UI::ViewController;
    std::function<void()> exit;
};

// Practice in the arena that is currently open. It ends after a minute or when the player leaves.
struct TimeTrialRequest {
    using Screen = UI::ViewController;
    std::function<void()> exit;
};

// The overlay with a hand that points at an element of the screen below the overlay.
struct TutorialOverlayRequest {
    using Screen = UITutorialOverlayViewController;
};

void AddTutorialScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
