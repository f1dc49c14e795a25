#include "screens/passes/UILoginPassViewController.h"

#include "screens/UIViewControllerFactory.h"
#include "screens/hub/UIMainHubViewController.h"

namespace Marrowvale {

UILoginPassViewController::UILoginPassViewController(UILoginPassView& view, UIViewControllerFactory& screens,
                                                     const LoginPassOfferRequest& request)
    : PopupViewController(view),
      offer(screens, view.offer, [this, onBought = request.onBought] { LeaveNow(onBought); }) {
    Subscribe(view.close->onClick, [this] { Back(); });
}

UILoginPassShopViewController::UILoginPassShopViewController(UILoginPassShopView& view,
                                                             UIViewControllerFactory& screens,
                                                             const LoginPassShopRequest& request)
    : ViewControllerImplementation(view),
      screens(screens),
      request(request),
      offer(screens, view.offer, [this] { Thank(); }) {
    Subscribe(view.panel->onClick, [this] {
        this->request.hub.PresentViewController(
            this->screens.Create(LoginPassOfferRequest{Platform::WhileAlive(this, [this] { Thank(); })}));
    });
    Subscribe(view.Updated, [this] { EndWithThePass(); });
}

void UILoginPassShopViewController::Thank() {
    UIMainHubViewController& hub = request.hub;
    const auto openPass = Platform::WhileAlive(&hub, [&hub] { hub.Presenter().PresentLoginPassPopup(); });
    hub.PresentViewController(screens.Create(PassCardVipPurchasedRequest{openPass}));
}

void UILoginPassShopViewController::EndWithThePass() {
    if (hasEnded || LoginPassOffer::SecondsLeft(screens) >= 0) return;
    hasEnded = true;
    if (request.onEnd) request.onEnd();
}

}  // namespace Marrowvale
