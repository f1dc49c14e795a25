#include "screens/passes/PassScreens.h"

#include "screens/hub/HubConditions.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/hub/UIMainHubPresenter.h"
#include "screens/passes/UILoginPassPopupViewController.h"
#include "screens/passes/UILoginPassViewController.h"
#include "screens/passes/UIPassCardVipPurchasedViewController.h"

namespace Marrowvale {

void AddPassScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UILoginPassCellView, UILoginPassGift, UILoginPassRewardCell>();
    screens.Add<LoginPassRequest, UILoginPassPopupViewController>("LoginPassPopupView");
    screens.Add<LoginPassOfferRequest, UILoginPassViewController>("LoginPassView");
    screens.Add<LoginPassShopRequest, UILoginPassShopViewController>("LoginPassShopView");
    screens.Add<PassCardVipPurchasedRequest, UIPassCardVipPurchasedViewController>("PassCardVipPurchasedView");
    screens.services.hubRequests.AddStep(
        UIMainHubTrigger::LoginPassPopup,
        [&caches = screens.services.caches] {
            return HubConditions::ShowPassCardView(caches, Metagame::PassCardType::LOGIN);
        },
        &UIMainHubPresenter::PresentLoginPassPopup);
}

}  // namespace Marrowvale
