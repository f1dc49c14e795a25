#include "model/cards/attributes/UICharacterFixedAttributeData.h"

#include "core/util/Localization.h"

namespace Metagame {

std::vector<UICharacterFixedAttributeData> UICharacterFixedAttributeDataParser::Parse(
    const ConstantPhysicsItemInfo& constantPhysics, const Marrowvale::Localization& texts) {
    const auto name = [&](const char* key) { return texts.ToUpperLocalized(texts.GetLocalizedString(key)); };
    return {{.Name = name("attribute_height_label"), .Value = constantPhysics.Height, .MaxValue = 2.3f},
            {.Name = name("attribute_reach_label"), .Value = constantPhysics.Reach, .MaxValue = 1.5f}};
}

}  // namespace Metagame
