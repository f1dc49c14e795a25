#pragma once

#include <span>

#include "model/cards/attributes/AttributesConfig.h"
#include "model/cards/attributes/PhysicsAggregator.h"
#include "model/cards/attributes/UIItemAttributeData.h"

namespace Metagame {

class SkinConfigInfoCollection;

// Converts the attributes of cards to the numbers that players see. All lists contain the same six attributes in the
// same order, so that the lists of several cards can be added up. Only the functions with "Relevant" in their names
// leave out attributes.
class UIItemAttributeFactory {
public:
    // All arguments must outlive the factory and the lists that it creates.
    UIItemAttributeFactory(const ItemConfigCollection& items, const AttributesConfig& attributes,
                           const SkinConfigInfoCollection& skins, const Marrowvale::Localization& texts);

    AttributeList GetItemAttributes(const ItemConfig& item, int32_t level) const;
    // Returns only the attributes that the card changes.
    AttributeList GetItemRelevantAttributes(const ItemConfig& item, int32_t level) const;
    // Returns an empty list if the skin changes no attributes.
    AttributeList GetSkinRelevantAttributes(const std::string& skinId) const;
    // Returns what a racket string contributes to the attributes of a deck that contains it.
    AttributeList GetConsumableAttributes(const ItemConfig& string, std::span<const ServerItem> deck) const;
    // Returns the attributes and skills that a racket string has on its own, without a deck. They are sorted by tier.
    AttributeList GetConsumableRelevantAttributes(const ItemConfig& string) const;

    // Returns the highest value among the card's relevant attributes at its maximum level.
    float ItemMaxAttributeValue(const ItemConfig& item) const;

private:
    AttributeList ParseForItemAbsolute(ItemType type, const PhysicsItemInfo& physics, float maxValue) const;
    AttributeList ParseForItemRelative(ItemType type, const PhysicsItemInfo& physics, const PhysicsAttributes& deck,
                                       float maxValue) const;
    UIItemAttributeData ParseAttribute(ItemType itemType, AttributeIdentifierType type, StrokeAttributes shown,
                                       StrokeAttributes own, float maxValue) const;
    UIItemAttributeData ParseSkillAttribute(const SkillAttribute& skill) const;

    const AttributesConfig& attributes;
    const SkinConfigInfoCollection& skins;
    const Marrowvale::Localization& texts;
    PhysicsAggregator physicsAggregator;
    float maxItemAttribute = 0.0f;  // the highest value of all equipment, at which a progress bar is full
    float maxCharacterAttribute = 0.0f;
};

}  // namespace Metagame
