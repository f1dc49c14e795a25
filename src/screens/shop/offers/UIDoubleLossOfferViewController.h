#pragma once

#include "metagame/analytics/IAppAnalytics.h"
#include "net/messages/MatchResultMessages.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/HubPopups.h"
#include "screens/hub/IUninterrupted.h"
#include "screens/shop/offers/UIOfferView.h"
#include "screens/shop/wallet/PurchasePopup.h"

namespace Metagame {
class ShopClient;
}

namespace Marrowvale {

// Coins for less, once and not for long, after lost matches.
class UIDoubleLossOfferViewController final : public PurchasePopup<UIOfferView>, public IUninterrupted {
public:
    UIDoubleLossOfferViewController(UIOfferView& view, UIViewControllerFactory& screens,
                                    const DoubleLossOfferRequest& request);

    void Present() override;
    void Back() override;

    // What the player gets more for his gems than in the shop, in percent. Nothing for what is free.
    static int32_t Advantage(int32_t oldPrice, int32_t newPrice);

private:
    Analytics::DoubleDefeatOffer Describe() const;
    void ShowOffer();
    void ShowTime();
    void ClickedBuy();
    void Buy();

    UIViewControllerFactory& screens;
    const DoubleLossOfferRequest request;
    const Server::MatchEndOfferMessage offer;
    const std::unique_ptr<Metagame::ShopClient> shop;
    bool wasGettingGems = false;  // when it ended
};

}  // namespace Marrowvale
