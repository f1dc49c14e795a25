#pragma once

#include <vector>

#include "core/util/OrderedMap.h"
#include "model/MetagameConfig.h"
#include "model/cards/ItemTypes.h"
#include "model/cards/attributes/AttributeIdentifierType.h"

namespace Metagame {

// Defines how the power and accuracy of an attribute are combined into the single number that players see.
struct AttributeConfiguration {
    float PowerRatio = 1.0f;             // weight of the power; the accuracy gets the rest
    std::vector<double> PowerConstants;  // coefficients of a polynomial, starting with the constant
    std::vector<double> AccuracyConstants;
};

// The numbers by which the attributes on one type of card are raised when players see them. They have no effect in
// matches.
struct AttributeIncrement {
    float DefaultIncrement = 0.0f;
    Utils::OrderedMap<AttributeIdentifierType, float> AttributesIncrement;

    float GetAttributeIncrement(AttributeIdentifierType attribute) const;
};

// Defines how the attributes that are used in matches are converted to the numbers that players see on cards.
class AttributesConfig : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;

    // Returns the main attribute of this type of card.
    static AttributeIdentifierType GetItemPrimaryAttribute(ItemType type) { return TraitsOf(type).strength; }

    // Throws a DataError if the configuration doesn't contain the attribute.
    const AttributeConfiguration& GetAttributeConfiguration(AttributeIdentifierType attribute) const;
    float GetAttributeIncrement(ItemType type, AttributeIdentifierType attribute) const;

    // The next two functions return the tier to which a value belongs. The first tier is 1. If the value belongs to no
    // tier, they return 0.
    int16_t GetAttributeTier(double value) const;
    int16_t GetSkillAttributeTier(AttributeIdentifierType skill, double value) const;

    // Returns how much of the attribute's progress bar is filled, from 0 to 1. The result also depends on how much the
    // match is slowed down for powerful players (see PhysicsAttributes).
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
