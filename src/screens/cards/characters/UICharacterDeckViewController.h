#pragma once

#include "metagame/clients/account/PlayerClient.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/cards/characters/CharacterScreens.h"
#include "screens/cards/characters/UICharacterButtonView.h"
#include "screens/cards/characters/UICharacterDeckCardView.h"
#include "screens/hub/ISelling.h"
#include "screens/shop/promotions/PriceWatch.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UICharacterDeckView final : public UI::CanvasView {
public:
    Platform::Ref<UICharacterDeckCardView> card;
    Platform::Ref<Platform::ScrollArea> strip;
    Platform::Ref<Platform::RectTransform> characters;  // the content that `strip` scrolls
    const Platform::ViewTemplate* character = nullptr;
    Platform::Ref<Platform::Button> closeButton;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    std::function<void()> onFrame;

    void OnFrame() override {
        if (onFrame) onFrame();
    }

    FIELDS_AFTER(CanvasView, card, strip, characters, character, closeButton, transitionEnter)
};

// The screen with all characters. Selecting a character also equips it, if the player owns it.
class UICharacterDeckViewController final : public UI::PopupViewController<UICharacterDeckView>, public ISelling {
public:
    UICharacterDeckViewController(UICharacterDeckView& view, UIViewControllerFactory& screens,
                                  const EquipCharacterRequest& request);

    void Present() override;
    void Dismiss() override;
    void Back() override;

private:
    struct Entry {
        UICharacterDeckInfo info;
        Platform::Ref<UICharacterButtonView> button;
    };

    bool IsPromotionActive() const;
    void CreateButtons();
    void SelectCharacter(size_t index);
    void CenterSelected();
    void Refresh();
    // Updates the prices when a promotion starts or ends, and closes popups that show an old price.
    void CheckPromotion();

    void Upgrade();
    void Compare();
    void ShowSkins();

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    const std::unique_ptr<Metagame::PlayerClient> player;
    std::vector<Entry> entries;
    size_t selected = 0, lookedAtBefore = 0;
    bool needsRefresh = false, isReduced = false;
    Platform::Subscription inventory, purse;
    PriceWatch prices;
};

}  // namespace Marrowvale
