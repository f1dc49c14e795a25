#pragma once

#include <cmath>
#include <string>

#include "model/cards/attributes/AttributeDisplayers.h"
#include "model/cards/attributes/AttributeIdentifier.h"

namespace Metagame {

// An attribute before and after an upgrade. `powerValueMultiplier` converts the values that are used in matches to
// those that players see.
class UIUpgradeAttributeData {
public:
    UIUpgradeAttributeData(const IUIAttributeDisplayer& displayer, AttributeIdentifierType attributeIdentifier,
                           std::string name, float startValue, float endValue, float maxValue,
                           float powerValueMultiplier = 1.0f)
        : Name(std::move(name)),
          attributeIdentifier(attributeIdentifier),
          startValue(startValue),
          endValue(endValue),
          maxValue(maxValue),
          powerValueMultiplier(powerValueMultiplier),
          displayer(&displayer) {}

    std::string Name;

    const IUIAttributeDisplayer& Displayer() const { return *displayer; }
    std::string AttributeIconName() const { return AttributeIdentifier::GetAttributeIconName(attributeIdentifier); }

    // The next two functions return values for progress bars, where 1 is a full bar.
    float GetStartValueNormalized() const { return startValue / maxValue; }
    float GetEndValueNormalized() const { return endValue / maxValue; }

    int32_t StartValue() const { return Shown(startValue); }
    int32_t EndValue() const { return Shown(endValue); }
    int32_t MaxValue() const { return Shown(maxValue); }
    int32_t GetIncrement() const { return Shown(endValue - startValue); }

    std::string GetStartDisplayValue() const { return Display(StartValue()); }
    std::string GetEndDisplayValue() const { return Display(EndValue()); }
    std::string GetDifferenceDisplayValue() const { return Display(EndValue() - StartValue()); }

private:
    int32_t Shown(float value) const { return static_cast<int32_t>(std::floor(value * powerValueMultiplier)); }
    std::string Display(int32_t value) const { return displayer->GetDisplayFormatted(static_cast<float>(value)); }

    AttributeIdentifierType attributeIdentifier;
    float startValue, endValue, maxValue, powerValueMultiplier;
    const IUIAttributeDisplayer* displayer;
};

// The amount by which an upgrade raises an attribute, rounded to the nearest whole number.
class UIUpgradeDeltaAttributeData {
public:
    UIUpgradeDeltaAttributeData(const IUIAttributeDisplayer& displayer, float upgradeValue, float maxValue,
                                float powerValueMultiplier = 1.0f)
        : upgradeValue(upgradeValue),
          maxValue(maxValue),
          powerValueMultiplier(powerValueMultiplier),
          displayer(&displayer) {}

    const IUIAttributeDisplayer& Displayer() const { return *displayer; }
    float GetUpgradeValueNormalized() const { return upgradeValue / maxValue; }
    // Rounds to the nearest whole number. Values in the middle, such as 2.5, are rounded to the even number.
    float UpgradeValue() const { return std::nearbyint(upgradeValue * powerValueMultiplier); }
    std::string GetDisplayValue() const { return displayer->GetDisplayFormatted(UpgradeValue()); }

private:
    float upgradeValue, maxValue, powerValueMultiplier;
    const IUIAttributeDisplayer* displayer;
};

}  // namespace Metagame
