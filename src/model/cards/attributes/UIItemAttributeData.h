#pragma once

#include <functional>
#include <string>
#include <vector>

#include "model/cards/attributes/AttributeDisplayers.h"
#include "model/cards/attributes/AttributeIdentifier.h"

namespace Metagame {

// An attribute of a card, a skin or a whole deck as screens show it. Sums keep the exact value; what is shown
// and compared is rounded down.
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
    int16_t AttributeTier = 0;   // from 1; 0 is none
    float AttributeBuff = 0.0f;  // in the match's own terms

    Metagame::AttributeIdentifierType AttributeIdentifierType() const { return type; }
    std::string AttributeIconName() const { return AttributeIdentifier::GetAttributeIconName(type); }
    bool IsRelevantToDisplay() const { return isRelevantToDisplay; }

    float StartValue() const { return std::floor(startValue); }
    float GetStartValueNormalized() const { return startValue / maxValue; }  // for a bar
    std::string GetDisplayValue() const { return displayer->GetDisplayFormatted(StartValue()); }

    // How much better the other one is.
    int32_t GetDeltaValue(const UIItemAttributeData& other) const {
        return Platform::Mathf::TruncateToInt(other.StartValue() - StartValue());
    }
    std::string GetDeltaDisplayValue(const UIItemAttributeData& other) const {
        return displayer->GetDisplayFormatted(other.StartValue() - StartValue());
    }

    void Combine(const UIItemAttributeData& other) { startValue += other.startValue; }

    // For the bar in a match that runs so much slower.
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
