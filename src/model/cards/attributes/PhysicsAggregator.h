#pragma once

#include <boost/json/object.hpp>
#include <span>

#include "model/cards/ItemConfigCollection.h"
#include "model/cards/attributes/GameplayAttributes.h"

namespace Metagame {

// Calculates a player's attributes from their cards. Those of the character and the equipment are added up; a string
// multiplies the stamina and adds its skills. Throws an UnknownEntry for an unknown card or level.
class PhysicsAggregator {
public:
    // The configuration must outlive the aggregator.
    explicit PhysicsAggregator(const ItemConfigCollection& itemConfigs) : itemConfigs(itemConfigs) {}

    // For bots, botPhysics overrides the physics that result from the cards.
    AttributesUtil GetAttributes(std::span<const ServerItem> items,
                                 const boost::json::object* botPhysics = nullptr) const;

    PhysicsAttributes AggregateItems(std::span<const ServerItem> items) const;
    // characterSpeed is the speed that the player's cards add up to.
    DeckDependentAttributes GetDeckDependentAttributes(float characterSpeed, std::span<const ServerItem> items) const;
    static DeckDependentAttributes GetDeckDependentAttributes(float characterSpeed,
                                                              const ConstantPhysicsItemInfo& character);
    StringSkillsAttributes GetStringSkillsAttributes(std::span<const ServerItem> items) const;

    // Returns the level at which all characters are equally strong: 1 for common ones, 0 for all others.
    int32_t GetEqualizedCharacterLevel(const ServerItem& character) const {
        return itemConfigs.GetItemConfig(character.Id).MetagameInfo().Rarity == ItemRarity::Common ? 1 : 0;
    }

private:
    const ItemConfigCollection& itemConfigs;
};

}  // namespace Metagame
