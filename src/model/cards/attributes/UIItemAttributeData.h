#pragma once

#include <functional>
#include <string>
#include <vector>

#include "model/cards/attributes/AttributeDisplayers.h"
#include "model/cards/attributes/AttributeIdentifier.h"

namespace Metagame {

// An attribute of a card, a skin or a whole deck, as players see it on the screens. The exact value is stored, so that
// Combine adds without rounding errors. Values are only rounded down when they are shown or compared.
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
    int16_t AttributeTier = 0;   // starts at 1; 0 means that there is no tier
    float AttributeBuff = 0.0f;  // the value that is used in matches, not the one on the screens

    Metagame::AttributeIdentifierType AttributeIdentifierType() const { return type; }
    std::string AttributeIconName() const { return AttributeIdentifier::GetAttributeIconName(type); }
    bool IsRelevantToDisplay() const { return isRelevantToDisplay; }

    float StartValue() const { return std::floor(startValue); }
    float GetStartValueNormalized() const { return startValue / maxValue; }  // for a progress bar, where 1 is full
    std::string GetDisplayValue() const { return displayer->GetDisplayFormatted(StartValue()); }

    // Returns how much higher the value of `other` is than this value.
    int32_t GetDeltaValue(const UIItemAttributeData& other) const {
        return Platform::Mathf::TruncateToInt(other.StartValue() - StartValue());
    }
    std::string GetDeltaDisplayValue(const UIItemAttributeData& other) const {
        return displayer->GetDisplayFormatted(other.StartValue() - StartValue());
    }

    void Combine(const UIItemAttributeData& other) { startValue += other.startValue; }

    // Returns how much of the attribute's progress bar is filled, from 0 to 1. The result also depends on how much the
    // match is slowed down for powerful players (see PhysicsAttributes).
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
