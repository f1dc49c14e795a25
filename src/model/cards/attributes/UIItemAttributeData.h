#pragma once

#include <functional>
#include <string>
#include <vector>

#include "model/cards/attributes/AttributeDisplayers.h"
#include "model/cards/attributes/AttributeIdentifier.h"

namespace Metagame {

// An attribute of a card, a skin or a whole deck, as screens show it. Combine adds exact values; values are only
// rounded down to show or compare them.
class UIItemAttributeData {
public:
    UIItemAttributeData(const IUIAttributeDisplayer& displayer, Metagame::AttributeIdentifierType type,
                        float startValue, float maxValue, bool isRelevantToDisplay,
                        const Marrowvale::Localization& texts)
        : Name(AttributeIdentifier::GetAttributeLabel(type, texts)),
          Description(AttributeIdentifier::GetAttributeDescription(type, texts)),
          type(type),
          startValue(startValue),
          maxValue(maxValue),
          isRelevantToDisplay(isRelevantToDisplay),
          displayer(&displayer) {}

    std::string Name;
    std::string Description;
    int16_t AttributeTier = 0;   // starts at 1; 0 means none
    float AttributeBuff = 0.0f;  // in the units of matches, not of screens

    Metagame::AttributeIdentifierType AttributeIdentifierType() const { return type; }
    std::string AttributeIconName() const { return AttributeIdentifier::GetAttributeIconName(type); }
    bool IsRelevantToDisplay() const { return isRelevantToDisplay; }

    float StartValue() const { return std::floor(startValue); }
    float GetStartValueNormalized() const { return startValue / maxValue; }  // for a bar
    std::string GetDisplayValue() const { return displayer->GetDisplayFormatted(StartValue()); }

    // Returns the difference between the other attribute and this one.
    int32_t GetDeltaValue(const UIItemAttributeData& other) const {
        return Platform::Mathf::TruncateToInt(other.StartValue() - StartValue());
    }
    std::string GetDeltaDisplayValue(const UIItemAttributeData& other) const {
        return displayer->GetDisplayFormatted(other.StartValue() - StartValue());
    }

    void Combine(const UIItemAttributeData& other) { startValue += other.startValue; }

    // Returns how full the bar is in a match with this slowdown factor.
    std::function<float(float value, float slowdownFactor)> GetAttributeValueNormalizedBySlowdownFactor;
    float GetStartValueNormalizedBySlowdownFactor(float slowdownFactor) const {
        return GetAttributeValueNormalizedBySlowdownFactor(startValue, slowdownFactor);
    }

private:
    Metagame::AttributeIdentifierType type;
    float startValue;
    float maxValue;
    bool isRelevantToDisplay;
    const IUIAttributeDisplayer* displayer;
};

using AttributeList = std::vector<UIItemAttributeData>;

}  // namespace Metagame
