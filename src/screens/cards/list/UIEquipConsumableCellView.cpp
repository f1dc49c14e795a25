/*
 * Fills a row with the name, picture, tags and number of copies of a racket string, and with icons
 * for its attributes. Setup and SetupAttributes are separate calls, and each overwrites what its
 * own earlier call has shown.
 */
#include "screens/cards/list/UIEquipConsumableCellView.h"

#include "core/util/NumberText.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/cards/widgets/CardTexts.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

void UIEquipConsumableCellView::Setup(const ConsumableCardData& string, bool isRecommended, bool isEquipped) {
    image->SetSprite(string.Image);
    nameLabel->SetText(string.Name);
    SetOwnedQuantity(string.Quantity);
    // The row shows either a number of copies or the infinity sign, never both, because a string
    // that isn't consumable can't run out.
    quantityLabel->Object().SetActive(string.IsConsumable);
    infinity->SetActive(!string.IsConsumable);
    recommendedTag->SetActive(isRecommended);
    equippedTag->SetActive(isEquipped);
}

// Removes the old icons first, so that repeated calls don't pile them up. The loop ends when the
// holder has no children left, so each icon has to be destroyed immediately.
void UIEquipConsumableCellView::SetupAttributes(const Metagame::AttributeList& attributes) {
    while (!attributeHolder->Children().empty()) attributeHolder->Children().back()->DestroyNow();
    attributeHolder->SetActive(!attributes.empty());
    const auto& art = Metagame::ItemAssetsManager::Of(GetEngine());
    for (const auto& shown : attributes) {
        attribute->Create<Platform::Picture>(*attributeHolder)
            .SetSprite(art.GetAbilitySprite(shown.AttributeIconName()));
    }
    const char* key = attributes.empty() ? "no_buff_label" : "buff_label";
    buffLabel->SetText(UI::Framework::Of(GetEngine()).ToUpperLocalized(SayOnCard(GetEngine(), key)));
}

void UIEquipConsumableCellView::SetOwnedQuantity(int32_t copies) {
    quantityLabel->SetText("x" + Utils::FormatNumber(static_cast<double>(copies), {.isGrouped = true}));
}

void UIEquipConsumableCellView::SetupCardClickCallback(std::function<void()> callback) {
    clicks = Object().Get<Platform::Button>()->onClick.Add(std::move(callback));
}

}  // namespace Marrowvale
