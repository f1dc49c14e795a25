/*
 * Fills one row with an attribute's icon, name and value, and explains it in a tooltip on a tap.
 */
#include "ui/screens/cards/widgets/UIMatchingAttribute.h"

#include <cmath>

#include "platform/stage/ui/widgets/Button.h"
#include "scene/art/ItemAssetsManager.h"
#include "ui/screens/cards/AttributeTooltip.h"
#include "ui/screens/cards/widgets/CardTexts.h"

namespace Marrowvale {

void UIMatchingAttribute::SetUp(const Metagame::UIItemAttributeData& attribute) {
    shown = {attribute};
    image->SetSprite(Metagame::ItemAssetsManager::Of(GetEngine()).GetAbilitySprite(attribute.AttributeIconName()));
    nameLabel->SetText(attribute.Name);
    // The values of most are factors, which say nothing to players.
    const bool hasTier = attribute.AttributeTier > 0, hasValue = attribute.StartValue() >= 1.0f;
    // A tier wins over a value, and a value below 1 is left out: tier 0 with 0.25 gives an empty
    // label.
    valueLabel->SetText(hasTier    ? SayOnCard(GetEngine(), "attribute_tier", {std::to_string(attribute.AttributeTier)})
                        : hasValue ? attribute.GetDisplayValue()
                                   : "");
}

void UIMatchingAttribute::SetupTooltip(Platform::SceneObject& layer) {
    // The attribute is read on the tap, so SetUp must have run by then. The layer is held by
    // reference and has to outlive the subscription.
    clicks = Object().Get<Platform::Button>()->onClick.Add(
        [this, &layer] { ShowAttributeTooltip(shown.front(), Object(), layer, &UITooltipAttributeView::SetupLeft); });
}

bool IsOfUse(const Metagame::UIItemAttributeData& attribute) {
    constexpr float Negligible = 0.01f;
    // The sign does not matter: -0.05 counts, while 0.005 needs the attribute's own flag.
    return attribute.IsRelevantToDisplay() || std::abs(attribute.StartValue()) > Negligible;
}

}  // namespace Marrowvale
