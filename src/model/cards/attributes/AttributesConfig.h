#pragma once

#include <vector>

#include "core/util/OrderedMap.h"
#include "model/MetagameConfig.h"
#include "model/cards/ItemTypes.h"
#include "model/cards/attributes/AttributeIdentifierType.h"

namespace Metagame {

// How to combine an attribute's power and accuracy into the single number that players see.
struct AttributeConfiguration {
    float PowerRatio = 1.0f;             // weight of the power; the accuracy has the rest
    std::vector<double> PowerConstants;  // of a polynomial, constant term first
    std::vector<double> AccuracyConstants;
};

// The amounts that are added to the displayed attributes of one type of card.
struct AttributeIncrement {
    float DefaultIncrement = 0.0f;
    Utils::OrderedMap<AttributeIdentifierType, float> AttributesIncrement;

    float GetAttributeIncrement(AttributeIdentifierType attribute) const;
};

// The configuration for showing the attributes of matches as numbers on cards.
class AttributesConfig : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;

    // Returns the main attribute of this type of card.
    static AttributeIdentifierType GetItemPrimaryAttribute(ItemType type) { return TraitsOf(type).strength; }

    // Throws a DataError if the attribute isn't configured.
    const AttributeConfiguration& GetAttributeConfiguration(AttributeIdentifierType attribute) const;
    float GetAttributeIncrement(ItemType type, AttributeIdentifierType attribute) const;

    // Tiers start at 1; 0 means that the value has no tier.
    int16_t GetAttributeTier(double value) const;
    int16_t GetSkillAttributeTier(AttributeIdentifierType skill, double value) const;

    // Returns how full the attribute's bar is, from 0 to 1, in matches with this slowdown factor.
    float GetAttributeValueNormalizedBySlowdownFactor(float attributeValue, float slowdownFactor) const;

private:
    struct SlowdownTerm {
        double constant, valuesPower, slowdownFactorPower;
    };

    std::vector<double> attributeTiers;
    Utils::OrderedMap<AttributeIdentifierType, std::vector<double>> skillTiers;
    std::vector<SlowdownTerm> slowdownTerms;
    Utils::OrderedMap<AttributeIdentifierType, AttributeConfiguration> attributes;
    Utils::OrderedMap<ItemType, AttributeIncrement> attributeIncrements;
};

}  // namespace Metagame
