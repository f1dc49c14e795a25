#pragma once

#include <functional>
#include <string>

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

// Opens the screen that shows a character's outfits on a 3D model. The player can buy outfits there and put them on.
// The screen destroys itself when it's dismissed.
struct SkinSelectionRequest {
    using Screen = UI::ViewController;

    UIMainHubViewController& hub;
    std::string characterId = {};  // empty for the equipped character
    std::function<void()> onExit = {};
};

// Opens a preview of a single outfit. Meant for the shop.
struct SkinPreviewRequest {
    using Screen = UI::ViewController;

    UIMainHubViewController& hub;
    std::string skinId;
    bool canBuySkin = true;
    std::function<void()> onExit = {}, onBought = {};
};

void AddSkinScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
