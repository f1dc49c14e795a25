#pragma once

#include <functional>

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class UITutorialOverlayViewController;
class UIViewControllerFactory;

// The first steps of new players: they choose a character and a name, and learn to play. The exit leads to the hub.
// Players who return later continue where they left off.
struct NewPlayerRequest {
    using Screen = UI::ViewController;
    std::function<void()> exit;
};

// Asks a new player to choose a character.
struct CharacterSelectRequest {
    using Screen = UI::ViewController;

    bool showDescriptions = false;
    // Called once the back-end has confirmed the choice and the screen has closed.
    std::function<void()> onSelected;
    std::function<void()> onClicked = {}, onConfirmed = {};
};

// The first lessons and the match that follows them, on the court that is open. Players who return later continue where
// they left off.
struct TutorialRequest {
    using Screen = UI::ViewController;
    std::function<void()> exit;
};

// Practice on the court that is open. It lasts for a minute or until the player leaves.
struct TimeTrialRequest {
    using Screen = UI::ViewController;
    std::function<void()> exit;
};

// A hand that points at elements of the screen below.
struct TutorialOverlayRequest {
    using Screen = UITutorialOverlayViewController;
};

void AddTutorialScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
