#pragma once

#include <vector>

#include "model/cards/attributes/AttributeDisplayers.h"
#include "model/cards/attributes/ItemPhysics.h"

namespace Marrowvale {
class Localization;
}

namespace Metagame {

// A body measure of a character, which upgrades don't change.
struct UICharacterFixedAttributeData {
    std::string Name;  // in capital letters
    float Value = 0.0f;
    float MaxValue = 0.0f;
    bool IsComplementary = false;  // whether smaller values are better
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
