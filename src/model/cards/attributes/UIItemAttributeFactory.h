#pragma once

#include <span>

#include "model/cards/attributes/AttributesConfig.h"
#include "model/cards/attributes/PhysicsAggregator.h"
#include "model/cards/attributes/UIItemAttributeData.h"

namespace Metagame {

class SkinConfigInfoCollection;

// Turns what cards do in a match into the numbers that players see. Unless they are called relevant, lists
// have the same six attributes in the same order, so that they can be added up place by place.
class UIItemAttributeFactory {
public:
    // All of them must outlive the factory and its lists.
    UIItemAttributeFactory(const ItemConfigCollection& items, const AttributesConfig& attributes,
                           const SkinConfigInfoCollection& skins, const Marrowvale::Localization& texts);

    AttributeList GetItemAttributes(const ItemConfig& item, int32_t level) const;
    // Those that the card touches.
    AttributeList GetItemRelevantAttributes(const ItemConfig& item, int32_t level) const;
    // Empty for a skin that changes nothing.
    AttributeList GetSkinRelevantAttributes(const std::string& skinId) const;
    // What a string does for a deck that has it.
    AttributeList GetConsumableAttributes(const ItemConfig& string, std::span<const ServerItem> deck) const;
    // What it does by itself, with its skills, by their tiers.
    AttributeList GetConsumableRelevantAttributes(const ItemConfig& string) const;

    // The largest relevant value of the card at its highest level.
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
    float maxItemAttribute = 0.0f;  // that any equipment reaches; bars are full there
    float maxCharacterAttribute = 0.0f;
};

}  // namespace Metagame
