#pragma once

#include <vector>

#include "model/cards/attributes/AttributeDisplayers.h"
#include "model/cards/attributes/ItemPhysics.h"

namespace Marrowvale {
class Localization;
}

namespace Metagame {

// A body measurement of a character, such as the height. Upgrades don't change it.
struct UICharacterFixedAttributeData {
    std::string Name;  // in capital letters
    float Value = 0.0f;
    float MaxValue = 0.0f;
    bool IsComplementary = false;  // whether a smaller value is better
    const IUIAttributeDisplayer* Displayer = &DisplayerOf<UIDistanceDisplayFormatter>();

    bool GreaterThan(const UICharacterFixedAttributeData& other) const {
        return IsComplementary ? other.Value > Value : Value > other.Value;
    }
    bool GreaterOrEqualThan(const UICharacterFixedAttributeData& other) const {
        return IsComplementary ? other.Value >= Value : Value >= other.Value;
    }
    float NormalizedValue() const { return IsComplementary ? 1.0f - Value / MaxValue : Value / MaxValue; }
    std::string GetDisplayValue() const { return Displayer->GetDisplayFormatted(Value); }
};

namespace UICharacterFixedAttributeDataParser {

// Returns the character's height and reach.
std::vector<UICharacterFixedAttributeData> Parse(const ConstantPhysicsItemInfo& constantPhysics,
                                                 const Marrowvale::Localization& texts);

}  // namespace UICharacterFixedAttributeDataParser

}  // namespace Metagame
