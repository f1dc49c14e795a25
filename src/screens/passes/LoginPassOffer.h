#pragma once

#include "core/time/DateTime.h"
#include "platform/data/Fields.h"
#include "screens/shop/wallet/UIPassCardPurchaseHandler.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Metagame {
class PlayerPassCardClient;
}

namespace Marrowvale {

// One of the things that the pass brings besides.
class UILoginPassCellView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> itemIcon;
    Platform::Ref<Platform::Text> number;

    FIELDS(itemIcon, number)
};

// Where an offer of the login pass shows what it sells, and for how much.
struct LoginPassOfferParts {
    Platform::Ref<Platform::Text> priceLabel, timeLeft;
    Platform::Ref<Platform::Button> buyButton;
    Platform::Ref<Platform::SceneObject> itemsHolder, loading;
    const Platform::ViewTemplate* item = nullptr;

    FIELDS(priceLabel, timeLeft, buyButton, itemsHolder, loading, item)
};

// Sells the half of the login pass that is paid for. Once it is, the back-end opens it, and tells so.
class LoginPassOffer final : public Platform::Tracked {
public:
    // The screens must outlive it. The end comes once: the pass has run out, or is his, and nothing is left to sell.
    LoginPassOffer(UIViewControllerFactory& screens, const LoginPassOfferParts& parts, std::function<void()> onBought,
                   std::function<void()> onEnd);
    ~LoginPassOffer() override;

    static std::string PriceOf(const UIViewControllerFactory& screens);

private:
    void ShowPrice();
    void ShowRewards();
    void RefreshIapStatus(bool isWaiting);
    void ShowTime();

    UIViewControllerFactory& screens;
    const LoginPassOfferParts parts;
    const std::unique_ptr<Metagame::ShopClient> shop;
    const std::unique_ptr<Metagame::PlayerPassCardClient> passes;
    UIPassCardPurchaseHandler handler;
    const DateTime end;
    std::function<void()> onEnd;
    bool isOpening = false;  // the pass, which is paid
    std::vector<Platform::Subscription> subscriptions;
};

}  // namespace Marrowvale
