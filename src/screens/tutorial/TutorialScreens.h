#pragma once

#include <functional>

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class UITutorialOverlayViewController;
class UIViewControllerFactory;

// Leads a new player through their first steps: they choose a character and a name, and learn to play. "exit" is called
// at the end and should open the hub. Players who quit earlier continue at the same step next time.
struct NewPlayerRequest {
    using Screen = UI::ViewController;
    std::function<void()> exit;
};

// Opens the screen on which a new player chooses a character.
struct CharacterSelectRequest {
    using Screen = UI::ViewController;

    bool showDescriptions = false;
    // onClicked is called for each character that the player taps, and onConfirmed when they confirm their choice.
    // onSelected follows as soon as the back-end has saved the choice and the screen has closed.
    std::function<void()> onSelected;
    std::function<void()> onClicked = {}, onConfirmed = {};
};

// Starts the first lessons and the match that follows them, in the arena that is currently open. Players who quit
// earlier continue at the same step next time.
struct TutorialRequest {
    using Screen = UI::ViewController;
    std::function<void()> exit;
};

// Starts a practice session in the arena that is currently open. It ends after a minute or when the player leaves.
struct TimeTrialRequest {
    using Screen = UI::ViewController;
    std::function<void()> exit;
};

// Creates the overlay with a hand that points at an element of the screen below the overlay.
struct TutorialOverlayRequest {
    using Screen = UITutorialOverlayViewController;
};

void AddTutorialScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
