#pragma once

#include "screens/UIViewControllerFactory.h"
#include "screens/shop/ShopScreens.h"
#include "screens/shop/gallery/UIBaseRewardClaimHandler.h"
#include "screens/shop/gallery/UIShopCharacterBuilder.h"
#include "screens/shop/skins/UIShopSkinCardsViewController.h"
#include "stage/ui/drawing/RawPicture.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIShopGalleryView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::SceneObject> skins, locked;
    Platform::Ref<Platform::RawPicture> character;
    Platform::Ref<Platform::Button> prize, close;

    FIELDS_AFTER(CanvasView, skins, locked, character, prize, close)
};

// A screen for developers. It shows elements of the shop that no other screen contains.
class UIShopGalleryViewController final : public UI::ViewControllerImplementation<UIShopGalleryView> {
public:
    UIShopGalleryViewController(UIShopGalleryView& view, UIViewControllerFactory& screens,
                                const ShopGalleryRequest& request);

    void Present() override;
    void Dismiss() override;
    void Back() override { Close(); }

private:
    void ShowCharacter();

    UIViewControllerFactory& screens;
    const ShopGalleryRequest request;
    UIShopSkinCardsViewController& skins;
    UIBaseRewardClaimHandler rewards;
    Platform::Ref<UIShopCharacterBuilder> builder;
};

}  // namespace Marrowvale
