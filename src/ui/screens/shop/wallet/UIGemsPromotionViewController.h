/*
 * Declares the screen that offers packs of gems: the cell for one pack, the view that holds the
 * cells, and the controller that works them. The controller keeps its own copy of the request and
 * its own shop client, and describes each pack to its cells as an Offer. Presenting the screen
 * starts the entrance animation, and both Back and the other ways out are meant to pass through
 * Leave, which is told whether the shop is to open.
 */
#pragma once

#include "metagame/clients/shop/ShopClient.h"
#include "metagame/model/shop/ShopArt.h"
#include "platform/data/Fields.h"
#include "platform/stage/ui/drawing/Picture.h"
#include "platform/stage/ui/text/Text.h"
#include "platform/stage/ui/widgets/Button.h"
#include "ui/framework/animation/UIFxActionPlayer.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/framework/views/ViewController.h"
#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/shop/wallet/IUIWalletViewController.h"
#include "ui/screens/shop/wallet/WalletScreens.h"

namespace Metagame {
// The name is enough here, as this header only points or refers to packs. Code that reads their
// fields needs the full type.
struct PurchasePackData;
}

namespace Marrowvale {

// A pack of gems.
class UIShopGemsViewCell final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> labelGemPackQnt, labelGemPackPrice;
    Platform::Ref<Platform::Button> cellButton;
    Platform::Ref<Platform::SceneObject> specialOffer, enoughGems, firstDouble;

    FIELDS(image, labelGemPackQnt, labelGemPackPrice, cellButton, specialOffer, enoughGems, firstDouble)
};

class UIGemsPromotionView final : public UI::CanvasView {
public:
    std::vector<Platform::Ref<UIShopGemsViewCell>> cell;
    Platform::Ref<Platform::Picture> promotionImage;
    Platform::Ref<Platform::Text> message;
    Platform::Ref<Platform::Button> close, goShop;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, cell, promotionImage, message, close, goShop, transitionEnter)
};

class UIGemsPromotionViewController final : public UI::ViewControllerImplementation<UIGemsPromotionView> {
public:
    UIGemsPromotionViewController(UIGemsPromotionView& view, UIViewControllerFactory& screens,
                                  const GemsPromotionRequest& request);

    void Present() override { TView().transitionEnter->Play(); }
    // Going back is leaving without the shop.
    void Back() override { Leave(false); }

private:
    struct Offer {
        // Not owned: the pack must live as long as the offer, including the copies a tap handler
        // may hold.
        const Metagame::PurchasePackData* pack;
        bool isPromotional;
        bool isEnough;  // the first of the three that is
    };
    std::vector<Offer> GetCellsInfo() const;
    std::string PriceOf(const Metagame::PurchasePackData& pack) const;
    Analytics::CurrencyOffer DescribeOffer() const;
    void ShowOffers();
    void CellUsed(const Offer& offer, UIShopGemsViewCell& cell);
    void Leave(bool openShop);

    UIViewControllerFactory& screens;
    // Held by value, since the constructor gets only a reference that may be gone while the screen
    // is still up.
    const GemsPromotionRequest request;
    const std::unique_ptr<Metagame::ShopClient> shop;
    const Metagame::ShopArt art;
    Platform::Subscription waiting;
    // Members are destroyed from the last to the first, so the subscriptions go before the shop
    // client and the art. Keep them below whatever their handlers use.
    std::vector<Platform::Subscription> taps;
};

}  // namespace Marrowvale
