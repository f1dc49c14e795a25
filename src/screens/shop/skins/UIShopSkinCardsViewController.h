#pragma once

#include "platform/data/Fields.h"
#include "screens/ScreenServices.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/RegularView.h"
#include "ui/views/ViewController.h"

namespace Platform {
struct Sprite;
}

namespace Marrowvale {

// A skin that is for sale.
struct UIShopSkinCardsInfo {
    std::string cellId;  // the skin's id
    std::string packId;
    std::string cellTitle, characterName;
    int32_t cellPrice = 0;  // in gems
    std::shared_ptr<const Platform::Sprite> sprite;
    bool hasCharacter = false;  // whether the player owns the character that wears the skin
    int32_t characterOrder = 0, characterTour = 0, skinTier = 0;
};
// Returns the skins that the player doesn't own yet. Skins for the player's own characters come first. The other skins
// follow in the order of the arenas that unlock their characters.
std::vector<UIShopSkinCardsInfo> GetShopSkins(const ScreenServices& services);

class UIShopSkinCardsViewCell final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Picture> image;
    Platform::Ref<Platform::Text> skinName, characterName, price;
    Platform::Ref<Platform::Button> cellButton;
    Platform::Ref<Platform::SceneObject> lockedContainer;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    void SetupCell(const UIShopSkinCardsInfo& info, std::function<void()> callback);

    FIELDS(image, skinName, characterName, price, cellButton, lockedContainer, transitionEnter)

private:
    Platform::Subscription taps;
};

class UIShopSkinCardsView final : public UI::RegularView {
public:
    const Platform::ViewTemplate* cellTemplate = nullptr;
    Platform::Ref<Platform::Button> cellExpect;  // a tap tells the player that more skins will follow

    FIELDS(cellTemplate, cellExpect)
};

// The section of the shop that sells skins.
class UIShopSkinCardsViewController final : public UI::ViewControllerImplementation<UIShopSkinCardsView> {
public:
    using SkinClicked = std::function<void(const UIShopSkinCardsInfo& skin)>;

    // `services` must outlive this object.
    UIShopSkinCardsViewController(UIShopSkinCardsView& view, const ScreenServices& services, SkinClicked onClicked);

    void Present() override;
    void Dismiss() override { inventory.End(); }
    size_t CardsDisplayed() const { return cells.size(); }

private:
    void SetupCells();

    const ScreenServices& services;
    const SkinClicked onClicked;
    std::vector<Platform::Ref<UIShopSkinCardsViewCell>> cells;
    Platform::Subscription inventory;
};

}  // namespace Marrowvale
