#pragma once

#include <vector>

#include "core/util/OrderedMap.h"
#include "model/MetagameConfig.h"
#include "model/cards/ItemTypes.h"
#include "model/cards/attributes/AttributeIdentifierType.h"

namespace Metagame {

// How an attribute's power and accuracy become the one number that players see.
struct AttributeConfiguration {
    float PowerRatio = 1.0f;             // the weight of the power against the accuracy
    std::vector<double> PowerConstants;  // of a polynomial, from the constant term on
    std::vector<double> AccuracyConstants;
};

// What is added to the number, for cards of one type.
struct AttributeIncrement {
    float DefaultIncrement = 0.0f;
    Utils::OrderedMap<AttributeIdentifierType, float> AttributesIncrement;

    float GetAttributeIncrement(AttributeIdentifierType attribute) const;
};

// How the numbers of the match are shown on cards.
class AttributesConfig : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;

    // What a card of this type is mostly good for.
    static AttributeIdentifierType GetItemPrimaryAttribute(ItemType type) { return TraitsOf(type).strength; }

    // Throws a DataError for an attribute that is not configured.
    const AttributeConfiguration& GetAttributeConfiguration(AttributeIdentifierType attribute) const;
    float GetAttributeIncrement(ItemType type, AttributeIdentifierType attribute) const;

    // From 1; 0 for a value that earns no tier.
    int16_t GetAttributeTier(double value) const;
    int16_t GetSkillAttributeTier(AttributeIdentifierType skill, double value) const;

    // How full the attribute's bar is in matches that run so much slower.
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
