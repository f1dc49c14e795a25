#include "screens/cards/widgets/UIMatchingAttribute.h"

#include <cmath>

#include "scene/art/ItemAssetsManager.h"
#include "screens/cards/AttributeTooltip.h"
#include "screens/cards/widgets/CardTexts.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

void UIMatchingAttribute::SetUp(const Metagame::UIItemAttributeData& attribute) {
    shown = {attribute};
    image->SetSprite(Metagame::ItemAssetsManager::Of(GetEngine()).GetAbilitySprite(attribute.AttributeIconName()));
    nameLabel->SetText(attribute.Name);
    // Hide values below 1, because these are factors that mean nothing to players.
    const bool hasTier = attribute.AttributeTier > 0, hasValue = attribute.StartValue() >= 1.0f;
    valueLabel->SetText(hasTier    ? SayOnCard(GetEngine(), "attribute_tier", {std::to_string(attribute.AttributeTier)})
                        : hasValue ? attribute.GetDisplayValue()
                                   : "");
}

void UIMatchingAttribute::SetupTooltip(Platform::SceneObject& layer) {
    clicks = Object().Get<Platform::Button>()->onClick.Add(
        [this, &layer] { ShowAttributeTooltip(shown.front(), Object(), layer, &UITooltipAttributeView::SetupLeft); });
}

std::vector<Platform::SceneObject*> AddAttributes(const Platform::ViewTemplate& row, Platform::SceneObject& panel,
                                                  const Metagame::AttributeList& attributes,
                                                  Platform::SceneObject* tooltipLayer) {
    constexpr float Negligible = 0.01f;
    std::vector<Platform::SceneObject*> rows;
    for (const Metagame::UIItemAttributeData& shown : attributes) {
        if (!shown.IsRelevantToDisplay() && std::abs(shown.StartValue()) <= Negligible) continue;
        auto& added = row.Create<UIMatchingAttribute>(panel);
        added.SetUp(shown);
        if (tooltipLayer) added.SetupTooltip(*tooltipLayer);
        rows.push_back(&added.Object());
    }
    return rows;
}

}  // namespace Marrowvale
