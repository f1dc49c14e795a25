#include "screens/shop/offers/UIDoubleLossOfferViewController.h"

#include <algorithm>

#include "core/util/NumberText.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/shop/ShopTexts.h"
#include "screens/shop/wallet/Payments.h"
#include "stage/ui/text/RichText.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

namespace {

std::string Grouped(int32_t number) { return Utils::FormatNumber(static_cast<double>(number), {.isGrouped = true}); }

}  // namespace

UIDoubleLossOfferViewController::UIDoubleLossOfferViewController(UIOfferView& view, UIViewControllerFactory& screens,
                                                                 const DoubleLossOfferRequest& request)
    : PurchasePopup(view, &request.hub.Wallet()),
      screens(screens),
      request(request),
      offer(screens.services.caches.OneTimeOfferCache.GetOffer()),
      shop(screens.services.clients.CreateMetagameShopClient()) {
    ShowOffer();
    ShowTime();
    Subscribe(view.go->onClick, [this] { ClickedBuy(); });
    Subscribe(view.close->onClick, [this] {
        if (!IsReady()) return;
        this->screens.services.analytics.DoubleDefeatOfferPopUpClickFail(Describe(), "CloseClicked");
        Back();
    });
    Subscribe(view.Updated, [this] { ShowTime(); });
}

void UIDoubleLossOfferViewController::Present() {
    screens.services.analytics.DoubleDefeatOfferPopUpShow(Describe());
    PurchasePopup::Present();
}

int32_t UIDoubleLossOfferViewController::Advantage(int32_t oldPrice, int32_t newPrice) {
    if (newPrice <= 0) return 0;
    return static_cast<int32_t>((int64_t{oldPrice} - newPrice) * 100 / newPrice);
}

Analytics::DoubleDefeatOffer UIDoubleLossOfferViewController::Describe() const {
    const auto& player = screens.services.caches.PlayerCache;
    const auto& tours = screens.services.configs.TourConfig;
    return {.highestUnlockedTour = player.HighestUnlockedTour(tours).TourId,
            .totalTrophies = player.Trophies(),
            .tour = request.tourId,
            .entryFee = tours.GetTourById(request.tourId).EntryFee,
            .softCurrencyOffered = offer.SoftCurrencyReward,
            .price = offer.HardCurrencyCost};
}

void UIDoubleLossOfferViewController::ShowOffer() {
    const UIOfferView& view = TView();
    const int32_t oldPrice = screens.services.caches.PlayerShopCache.GetSoftCurrencyCost(offer.SoftCurrencyReward);
    const int32_t advantage = Advantage(oldPrice, offer.HardCurrencyCost);
    view.amount->SetText(Grouped(offer.SoftCurrencyReward));
    view.price->SetText(Grouped(offer.HardCurrencyCost));
    view.oldPrice->SetText(Grouped(oldPrice));
    // The regular price is crossed out, so show it only if it's higher than the offer's price.
    view.oldPrice->Object().Parent()->Parent()->SetActive(oldPrice > offer.HardCurrencyCost);
    const std::string percent = PercentText(screens.services.texts, "", static_cast<float>(advantage) / 100.0f);
    view.discount->SetText(screens.Say("double_loss_offer_percentage", {percent}));
    view.discount->Object().Parent()->SetActive(advantage > 0);
    const std::string tour = screens.SayName(screens.services.configs.TourConfig.GetTourNameKey(request.tourId));
    view.message->SetText(screens.Say("double_loss_offer_text", {tour}));
}

// Shows the remaining time, and closes the popup when the offer has ended. Players who are buying gems for the offer at
// that moment get 45 seconds more, because the back-end accepts the offer until a minute after its end.
void UIDoubleLossOfferViewController::ShowTime() {
    constexpr int64_t SecondsToPay = 45;
    const int64_t secondsLeft = screens.services.caches.OneTimeOfferCache.SecondsLeft();
    if (IsPresenting()) wasGettingGems = secondsLeft <= 0;
    if (!IsPresenting() && secondsLeft <= (wasGettingGems ? -SecondsToPay : 0)) {
        if (wasGettingGems) screens.services.wireframe.ShowMessage(screens.Say("offer_has_ended"));
        return LeaveNow();
    }
    const int64_t left = std::max<int64_t>(secondsLeft, 0);
    const std::string seconds = std::to_string(left % 60);
    TView().time->SetText(screens.Say(
        "offer_only_now", {std::to_string(left / 60) + ":" + (seconds.size() < 2 ? "0" + seconds : seconds)}));
}

void UIDoubleLossOfferViewController::Back() {
    if (!IsReady()) return;
    screens.services.hubRequests.ForgetPresentDoubleOfferLossAgain();
    Leave();
}

void UIDoubleLossOfferViewController::ClickedBuy() {
    if (!IsReady()) return;
    PayWithGems(screens, *this, request.hub.Wallet(),
                {.cost = offer.HardCurrencyCost,
                 .location = "DoubleLossOffer",
                 .pay = [this] { Buy(); },
                 .reason = "GemsPromotionForDoubleLossOffer",
                 .onNotPaid =
                     [&services = screens.services, described = Describe()](const std::string& why) {
                         if (why != NotPaid::NotEnoughGems) return;
                         services.analytics.DoubleDefeatOfferPopUpClickFail(described, why);
                         // The player might get free gems in the shop now, so show the offer again when they return.
                         services.hubRequests.RequestPresentDoubleOfferLossAgain();
                     }});
}

// Buys the offer. Then closes the popup, so that the player can't buy the offer twice.
void UIDoubleLossOfferViewController::Buy() {
    auto& offers = screens.services.caches.OneTimeOfferCache;
    if (offers.GetOffer().Id != offer.Id) return LeaveNow();
    shop->BuyTemporaryPack(offer.Id, [&analytics = screens.services.analytics, described = Describe()](
                                         int32_t softCost, int32_t hardCost, int32_t soft, int32_t hard) {
        analytics.DoubleDefeatOfferPopUpClickSuccess(described);
        if (softCost > 0) analytics.CoinsVariation(-softCost, "DoubleLossOfferCost");
        if (hardCost > 0) analytics.GemsVariation(-hardCost, "DoubleLossOfferCost");
        if (soft > 0) analytics.CoinsVariation(soft, "DoubleLossOfferReward");
        if (hard > 0) analytics.GemsVariation(hard, "DoubleLossOfferReward");
    });
    offers.ResetOffer();
    if (request.onBought) request.onBought(offer.SoftCurrencyReward);
    LeaveNow();
}

}  // namespace Marrowvale
