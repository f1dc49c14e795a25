#include "ui/screens/cards/widgets/UIMatchingAttribute.h"

#include <cmath>

#include "platform/stage/ui/templates/ViewTemplate.h"
#include "scene/art/ItemAssetsManager.h"

namespace Marrowvale {

void UIMatchingAttribute::SetUp(const Metagame::UIItemAttributeData& attribute) {
    image->SetSprite(Metagame::ItemAssetsManager::Of(GetEngine()).GetAbilitySprite(attribute.AttributeIconName()));
    nameLabel->SetText(attribute.Name);
    valueLabel->SetText(attribute.GetDisplayValue());
}

std::vector<Platform::SceneObject*> AddAttributes(const Platform::ViewTemplate& row, Platform::SceneObject& panel,
                                                  const Metagame::AttributeList& attributes) {
    std::vector<Platform::SceneObject*> rows;
    for (const Metagame::UIItemAttributeData& shown : attributes) {
        constexpr float Negligible = 0.01f;
        if (!shown.IsRelevantToDisplay() && std::abs(shown.StartValue()) <= Negligible) continue;
        auto& added = row.Create<UIMatchingAttribute>(panel);
        added.SetUp(shown);
        rows.push_back(&added.Object());
    }
    return rows;
}

}  // namespace Marrowvale
