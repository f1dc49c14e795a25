#include "screens/shop/gallery/UIShopGalleryViewController.h"

#include "court/presentation/characters/assembly/MenuCharacter.h"
#include "metagame/caches/CacheCollection.h"
#include "platform/scene/Layers.h"
#include "platform/scene/WhileAlive.h"
#include "screens/cards/CardScreens.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/shop/wallet/FlyOrigin.h"

namespace Marrowvale {

UIShopGalleryViewController::UIShopGalleryViewController(UIShopGalleryView& view, UIViewControllerFactory& screens,
                                                         const ShopGalleryRequest& request)
    : ViewControllerImplementation(view),
      screens(screens),
      request(request),
      skins(UI::Framework::Of(GetEngine())
                .Create<UIShopSkinCardsViewController>("ShopSkinCardsView", screens.services,
                                                       [](const UIShopSkinCardsInfo&) {})) {
    skins.GetView().Object().SetParent(*view.skins);
    UI::Framework::Of(GetEngine()).Views().Get("LockedShopView").Create(*view.locked);
    Subscribe(view.close->onClick, [this] { Back(); });
    rewards.showItem = [this](const std::string& id, UIBaseRewardClaimHandler::Next next) {
        PresentViewController(this->screens.Create(CardInfoRequest{id}));
        next();
    };
    Subscribe(view.prize->onClick, [this] {
        rewards.Bind(&this->request.hub.Wallet(), FlyOrigin(TView().prize->GetRect()));
        Metagame::PurchaseReward reward;
        reward.PackReward.SoftCurrency = 250;
        reward.PackReward.HardCurrency = 12;
        rewards.ShowPrizes(reward, {});
    });
    ShowCharacter();
}

void UIShopGalleryViewController::Present() { skins.Present(); }

void UIShopGalleryViewController::Dismiss() {
    skins.Dismiss();
    if (builder) builder->Object().Destroy();
}

// Shows the player's own character. The character stands far away from all other objects, so that the camera shows
// nothing else.
void UIShopGalleryViewController::ShowCharacter() {
    auto& stand = UI::Framework::Of(GetEngine()).RootScene().Create("ShopCharacter");
    stand.transform.localPosition = {0.0f, -500.0f, 0.0f};
    builder = &stand.Add<UIShopCharacterBuilder>();
    builder->rootCharacterTransform = &stand.CreateChild("Character");
    auto& eye = stand.CreateChild("Camera");
    eye.transform.localPosition = {0.0f, 1.5f, 2.6f};
    builder->camera = &eye.Add<Platform::Camera>();
    builder->camera->fieldOfView = 40.0f;
    builder->camera->background = {0.17f, 0.47f, 0.94f, 1.0f};  // the court's colour
    constexpr int Size = 1000;
    builder->camera->target =
        std::make_shared<Platform::RenderTexture>("ShopCharacter", Size, Size, Platform::RenderTexture::Depth::Buffer);
    TView().character->SetTexture(builder->camera->target);
    Gameplay::CreateMenuCharacter(
        *builder->rootCharacterTransform, screens.services.caches.PlayerInventoryCache.ActiveDeck(),
        Platform::WhileAlive(builder.Get(), [stand = builder](Platform::SceneObject& figure, bool) {
            stand->Setup(*figure.Get<Gameplay::CharacterCustomizationController>());
        }));
}

}  // namespace Marrowvale
