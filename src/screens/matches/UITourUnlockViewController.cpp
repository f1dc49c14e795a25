#include "screens/matches/UITourUnlockViewController.h"

#include <array>

#include "core/util/Localization.h"
#include "metagame/caches/CacheCollection.h"
#include "model/matches/TourConfig.h"
#include "screens/shop/ShopTexts.h"

namespace Marrowvale {

void UITourUnlockView::SetUp(const ScreenServices& services, const Metagame::UITourInfoHolder& tour) {
    titleTourName->SetText(services.texts.GetLocalizedString("matchlog_tour_label", {std::to_string(tour.TourNumber)}));
    const Metagame::PackRewardInfo nothing;
    const Metagame::PackRewardInfo& reward = tour.UnlockReward ? *tour.UnlockReward : nothing;
    const std::array amounts{reward.HardCurrency, reward.SoftCurrency};
    for (size_t i = 0; i < amounts.size(); ++i) {
        unlockRewardList.at(i)->SetActive(amounts[i] > 0);
        unlockRewardTexts.at(i)->SetText("<size=40>x</size>" + GroupedNumber(amounts[i]));
    }
}

UITourUnlockViewController::UITourUnlockViewController(UITourUnlockView& view, UIViewControllerFactory& screens,
                                                       const TourUnlockRequest& request)
    : ViewControllerImplementation(view), closeAction(request.CloseAction) {
    view.SetUp(screens.services, screens.services.configs.TourConfig.GetTourByNumber(request.tourNumber));
    if (request.ConfirmAction) Subscribe(view.confirm->onClick, request.ConfirmAction);
    if (closeAction) Subscribe(view.close->onClick, closeAction);
}

}  // namespace Marrowvale
