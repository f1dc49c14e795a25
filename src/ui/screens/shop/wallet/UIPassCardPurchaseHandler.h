#pragma once

#include "platform/scene/WhileAlive.h"
#include "ui/screens/UIViewControllerFactory.h"

namespace Marrowvale {

// Sells the part of a pass that is paid for, and tells those who offer it what comes of it. Who changes his mind is
// heard of no more; he may be asked again.
class UIPassCardPurchaseHandler final : public Platform::Tracked {
public:
    // The screens must outlive it.
    UIPassCardPurchaseHandler(UIViewControllerFactory& screens, std::string productId)
        : screens(screens),
          shop(screens.services.clients.CreateMetagameShopClient()),
          productId(std::move(productId)) {}

    Platform::Event<> Requested, Succeeded, Failed;

    void RequestPurchase() {
        const auto fail = [this] {
            Failed();
            ShowPurchaseError();
        };
        shop->BuyItemAtLocation(productId, Platform::WhileAlive(this, [this](const auto&) { Succeeded(); }),
                                Platform::WhileAlive(this, fail));
        Requested();
    }
    void ShowPurchaseError() const {
        screens.services.wireframe.ShowMessage(screens.Say("popup_iap_error_description"));
    }

private:
    UIViewControllerFactory& screens;
    const std::unique_ptr<Metagame::ShopClient> shop;
    const std::string productId;
};

}  // namespace Marrowvale
