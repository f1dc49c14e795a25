#include "ui/screens/cards/widgets/UIMatchingAttribute.h"

#include "scene/art/ItemAssetsManager.h"

namespace Marrowvale {

void UIMatchingAttribute::SetUp(const Metagame::UIItemAttributeData& attribute) {
    image->SetSprite(Metagame::ItemAssetsManager::Of(GetEngine()).GetAbilitySprite(attribute.AttributeIconName()));
    nameLabel->SetText(attribute.Name);
    valueLabel->SetText(attribute.GetDisplayValue());
}

}  // namespace Marrowvale
