#pragma once

#include "ui/screens/UIViewControllerFactory.h"

namespace Marrowvale {

class UIMainHubViewController;

// Tells somebody who owes coins or gems that he cannot play before he has some, and leads to the shop.
struct NegativeGemsPopupRequest {
    using Screen = UI::ViewController;
    UIMainHubViewController& hub;
};
UI::ViewController& CreateNegativeGemsPopup(UIViewControllerFactory& screens, const NegativeGemsPopupRequest& request);

}  // namespace Marrowvale
