#pragma once

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class UIViewControllerFactory;

// The rules of the target event.
struct BullseyeFaqRequest {
    using Screen = UI::ViewController;
};

void AddEventScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
