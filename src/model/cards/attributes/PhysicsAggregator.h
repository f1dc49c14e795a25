#pragma once

#include <boost/json/object.hpp>
#include <span>

#include "model/cards/ItemConfigCollection.h"
#include "model/cards/attributes/GameplayAttributes.h"

namespace Metagame {

// Calculates a player's attributes from their cards. Adds up the attributes of the character and the equipment. The
// racket string multiplies the player's stamina and adds its skills. Throws an UnknownEntry if a card or level is
// unknown.
class PhysicsAggregator {
public:
    // `itemConfigs` must outlive this object.
    explicit PhysicsAggregator(const ItemConfigCollection& itemConfigs) : itemConfigs(itemConfigs) {}

    // If botPhysics is given, its attributes replace those that result from the cards. Use this for bots.
    AttributesUtil GetAttributes(std::span<const ServerItem> items,
                                 const boost::json::object* botPhysics = nullptr) const;

    PhysicsAttributes AggregateItems(std::span<const ServerItem> items) const;
    // The next two functions expect the player's running speed, which is the total speed of all their cards.
    DeckDependentAttributes GetDeckDependentAttributes(float characterSpeed, std::span<const ServerItem> items) const;
    static DeckDependentAttributes GetDeckDependentAttributes(float characterSpeed,
                                                              const ConstantPhysicsItemInfo& character);
    StringSkillsAttributes GetStringSkillsAttributes(std::span<const ServerItem> items) const;

    // Returns the level that this character needs to be as strong as the others: 1 for common characters, and 0 for
    // rarer ones.
    int32_t GetEqualizedCharacterLevel(const ServerItem& character) const {
        return itemConfigs.GetItemConfig(character.Id).MetagameInfo().Rarity == ItemRarity::Common ? 1 : 0;
    }

private:
    const ItemConfigCollection& itemConfigs;
};

}  // namespace Metagame
