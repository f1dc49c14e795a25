#include "screens/passes/UILoginPassViewController.h"

#include "screens/UIViewControllerFactory.h"
#include "screens/hub/UIMainHubViewController.h"

namespace Marrowvale {

UILoginPassViewController::UILoginPassViewController(UILoginPassView& view, UIViewControllerFactory& screens,
                                                     const LoginPassOfferRequest& request)
    : PopupViewController(view),
      offer(screens, view.offer, [this, onBought = request.onBought] { LeaveNow(onBought); }, [this] { LeaveNow(); }) {
    Subscribe(view.close->onClick, [this] { Back(); });
}

namespace {

// Opens the popup that thanks the player. It opens on top of the hub, because the shop's panel no longer exists by
// then.
void Thank(UIViewControllerFactory& screens, UIMainHubViewController& hub) {
    const auto openPass = Platform::WhileAlive(&hub, [&hub] { hub.Presenter().PresentLoginPassPopup(); });
    hub.PresentViewController(screens.Create(PassCardVipPurchasedRequest{openPass}));
}

}  // namespace

UILoginPassShopViewController::UILoginPassShopViewController(UILoginPassShopView& view,
                                                             UIViewControllerFactory& screens,
                                                             const LoginPassShopRequest& request)
    : ViewControllerImplementation(view),
      offer(screens, view.offer, [&screens, &hub = request.hub] { Thank(screens, hub); }, request.onEnd) {
    Subscribe(view.panel->onClick, [&screens, &hub = request.hub] {
        const auto thank = Platform::WhileAlive(&hub, [&screens, &hub] { Thank(screens, hub); });
        hub.PresentViewController(screens.Create(LoginPassOfferRequest{thank}));
    });
}

}  // namespace Marrowvale
