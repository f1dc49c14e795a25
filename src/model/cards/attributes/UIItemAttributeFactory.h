#pragma once

#include <span>

#include "model/cards/attributes/AttributesConfig.h"
#include "model/cards/attributes/PhysicsAggregator.h"
#include "model/cards/attributes/UIItemAttributeData.h"

namespace Metagame {

class SkinConfigInfoCollection;

// Converts the attributes of cards into the numbers that players see. All lists contain the same six attributes in the
// same order, so that you can add them up one by one. Only the "relevant" lists leave some out.
class UIItemAttributeFactory {
public:
    // The arguments must outlive the factory and the lists that it creates.
    UIItemAttributeFactory(const ItemConfigCollection& items, const AttributesConfig& attributes,
                           const SkinConfigInfoCollection& skins, const Marrowvale::Localization& texts);

    AttributeList GetItemAttributes(const ItemConfig& item, int32_t level) const;
    // Returns only the attributes that the card changes.
    AttributeList GetItemRelevantAttributes(const ItemConfig& item, int32_t level) const;
    // Returns an empty list if the skin changes no attributes.
    AttributeList GetSkinRelevantAttributes(const std::string& skinId) const;
    // Returns what a string adds to a deck that already contains it.
    AttributeList GetConsumableAttributes(const ItemConfig& string, std::span<const ServerItem> deck) const;
    // Returns the attributes and skills that the string has without a deck, sorted by tier.
    AttributeList GetConsumableRelevantAttributes(const ItemConfig& string) const;

    // Returns the card's largest relevant attribute at its highest level.
    float ItemMaxAttributeValue(const ItemConfig& item) const;

private:
    AttributeList ParseForItemAbsolute(ItemType type, const PhysicsItemInfo& physics, float maxValue) const;
    AttributeList ParseForItemRelative(ItemType type, const PhysicsItemInfo& physics, const PhysicsAttributes& deck,
                                       float maxValue) const;
    UIItemAttributeData ParseAttribute(ItemType itemType, AttributeIdentifierType type, StrokeAttributes shown,
                                       StrokeAttributes own, float maxValue) const;
    UIItemAttributeData ParseSkillAttribute(const SkillAttribute& skill) const;

    const ItemConfigCollection& items;
    const AttributesConfig& attributes;
    const SkinConfigInfoCollection& skins;
    const Marrowvale::Localization& texts;
    PhysicsAggregator physicsAggregator;
    float maxItemAttribute = 0.0f;  // the highest value of any equipment, for which a bar is full
    float maxCharacterAttribute = 0.0f;
};

}  // namespace Metagame
