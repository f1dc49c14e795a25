/*
 * Shows a racket string's icon and name, and creates one entry from the `gain` template for each
 * of its attributes.
 */
#include "court/hud/scores/UIGameplayStringView.h"

#include "scene/art/ItemAssetsManager.h"
#include "stage/ui/Ui.h"

void UIGameplayStringGain::SetupAttribute(const Metagame::UIItemAttributeData& attribute) {
    image->SetSprite(Metagame::ItemAssetsManager::Of(GetEngine()).GetAbilitySprite(attribute.AttributeIconName()));
    label->SetText(attribute.GetDisplayValue());
}

void UIGameplayStringView::Setup(std::shared_ptr<const Platform::Sprite> sprite, const std::string& stringName) {
    // The check has to come before the next line, which moves the sprite away. Without a sprite,
    // the icon is hidden.
    icon->Object().SetActive(sprite != nullptr);
    icon->SetSprite(std::move(sprite));
    name->SetText(stringName);
}

void UIGameplayStringView::SetupAttributes(const Metagame::AttributeList& list) {
    // An empty list hides the whole container. `gain` is used only in the loop, so it must be set
    // if there is at least one attribute.
    if (list.empty()) attributes->SetActive(false);
    for (const Metagame::UIItemAttributeData& attribute : list)
        gain->Create<UIGameplayStringGain>(*attributes).SetupAttribute(attribute);
}
