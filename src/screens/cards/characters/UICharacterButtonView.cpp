#include "screens/cards/characters/UICharacterButtonView.h"

#include "screens/cards/widgets/CardTexts.h"
#include "screens/cards/widgets/UIUpgradeTagView.h"
#include "stage/ui/layout/LayoutElement.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

void UICharacterButtonView::SetupButton(const UICharacterDeckInfo& character, std::function<void()> onClick) {
    clicks = Object().Get<Platform::Button>()->onClick.Add(std::move(onClick));
    usualSize = Object().Get<Platform::LayoutElement>()->Preferred();
    Refresh(character);
    SetSelected(false);
}

void UICharacterButtonView::Refresh(const UICharacterDeckInfo& character) {
    image->SetSprite(character.Face);
    image->SetAlpha(character.CanEquip ? 1.0f : 0.45f);
    nameLabel->SetText(character.CanEquip ? character.Name : SayWhereToGet(GetEngine(), character.MissingTour));
    lock->SetActive(!character.CanEquip);
    newTag.Show(*tile, character.IsNew && !character.IsEquipped);
    equippedTag.Show(*tile, character.IsEquipped);
    // The button has room for only one tag. The upgrade tag is the least important, so it's only shown if there is no
    // other tag.
    upgradeTag.Show(*tile, character.CanEquip && character.CanUpgrade && !newTag.IsShown() && !equippedTag.IsShown());
    if (upgradeTag.IsShown()) upgradeTag.Made()->Get<UIUpgradeTagView>()->StartUpgradeAnimation();
}

void UICharacterButtonView::SetSelected(bool selected) {
    Object().Get<Platform::LayoutElement>()->SetFixed(selected ? selectedSize : usualSize);
    UI::Framework::Of(GetEngine())
        .Views()
        .Repaint(*tile, selected           ? "CharacterTile.picked"
                        : lock->IsActive() ? "CharacterTile.locked"
                                           : "CharacterTile.plain");
    UI::Framework::Of(GetEngine()).Views().Repaint(nameLabel->Object(), selected ? "Text.picked" : "Text.light");
}

}  // namespace Marrowvale
