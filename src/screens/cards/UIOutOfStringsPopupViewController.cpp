#include "screens/cards/UIOutOfStringsPopupViewController.h"

#include "metagame/caches/CacheCollection.h"
#include "platform/scene/WhileAlive.h"
#include "screens/shop/wallet/Payments.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

UIOutOfStringsPopupViewController::UIOutOfStringsPopupViewController(UIOutOfStringsPopupView& view,
                                                                     UIViewControllerFactory& screens,
                                                                     OutOfStringsRequest newRequest)
    : PurchasePopup(view, &newRequest.wallet),
      screens(screens),
      request(std::move(newRequest)),
      strings(screens.services, {view.equippedCard, view.recommendedCard, {}, view.consumableEquipPopup},
              {.location = "Out of strings popup view controller",
               .onMissingCoins =
                   [this](const std::string&, const auto& missing) {
                       strings.NotifyConsumableBuyObservers(true);
                       OfferMissingCoins(this->screens, *this, request.wallet, missing,
                                         {.location = "Out of strings view controller",
                                          .onEnd = Platform::WhileAlive(this, [this] { strings.Refresh(); })});
                   },
               .onPaid =
                   [this](int32_t price) {
                       this->screens.services.analytics.SendNoStringsPopUpClick(
                           "Tour Selection", price, strings.StringEquipped(), strings.StringRecommended());
                   },
               .onBought = [this] { LeaveNow(request.onSuccess); },
               .purchase = "ConsumablePack on Out of strings popup view controller"}) {
    strings.SetupConsumableMenu();
    // If neither of the two cards offers a racket string that the player can equip or buy, highlight the button that
    // shows all racket strings.
    using enum UIMatchmakingConsumableCardView::CardClickAction;
    if (view.equippedCard->Action() == None && view.recommendedCard->Action() == None)
        UI::Framework::Of(GetEngine()).Views().Repaint(view.showAllButton->Object(), "Button");
    Subscribe(view.showAllButton->onClick, [this] { strings.ConsumableButtonClick(); });
    Subscribe(view.close->onClick, [this] { Back(); });
    screens.services.analytics.SendNoStringsPopUpShow(request.location, strings.StringEquipped(),
                                                      strings.StringRecommended());
}

void UIOutOfStringsPopupViewController::Back() {
    strings.ConsumableViewClose();
    Leave(request.onClose);
}

void UIOutOfStringsPopupViewController::Dismiss() {
    screens.services.analytics.SendNoStringsPopUpClose(request.location, strings.StringEquipped(),
                                                       strings.StringRecommended());
    PurchasePopup::Dismiss();
}

}  // namespace Marrowvale

namespace Metagame {

bool OutOfAnyStringsManager::IsLacking() const {
    return screens.services.caches.PlayerInventoryCache.StringsCount() == 0;
}

}  // namespace Metagame
