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

// One of the extra rewards that the player gets by buying the login pass.
class UILoginPassCellView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> itemIcon;
    Platform::Ref<Platform::Text> number;

    FIELDS(itemIcon, number)
};

// The elements of a screen that sells the login pass.
struct LoginPassOfferParts {
    Platform::Ref<Platform::Text> priceLabel, timeLeft;
    Platform::Ref<Platform::Button> buyButton;
    Platform::Ref<Platform::SceneObject> itemsHolder, loading;
    const Platform::ViewTemplate* item = nullptr;

    FIELDS(priceLabel, timeLeft, buyButton, itemsHolder, loading, item)
};

// Sells the extra rewards of the login pass. After the payment, asks the back-end to unlock them, then calls onBought.
class LoginPassOffer final : public Platform::Tracked {
public:
    // `screens` must outlive this object. onEnd is called once, when the pass has expired or the player has bought it.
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
    bool isOpening = false;  // whether the back-end is unlocking the rewards after the payment
    std::vector<Platform::Subscription> subscriptions;
};

}  // namespace Marrowvale
