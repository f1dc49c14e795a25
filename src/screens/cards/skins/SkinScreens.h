#pragma once

#include <functional>
#include <string>

namespace Marrowvale::UI {
class ViewController;
}

namespace Marrowvale {

class UIMainHubViewController;
class UIViewControllerFactory;

// The outfits of a character, to look at them from all sides, to buy them and to put them on. It ends by itself once it
// is dismissed.
struct SkinSelectionRequest {
    using Screen = UI::ViewController;

    UIMainHubViewController& hub;
    std::string characterId = {};  // empty: of the player's own one
    std::function<void()> onExit = {};
};

// A single outfit, as the shop shows it.
struct SkinPreviewRequest {
    using Screen = UI::ViewController;

    UIMainHubViewController& hub;
    std::string skinId;
    bool canBuySkin = true;
    std::function<void()> onExit = {}, onBought = {};
};

void AddSkinScreens(UIViewControllerFactory& screens);

}  // namespace Marrowvale
