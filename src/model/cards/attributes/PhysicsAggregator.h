#pragma once

#include <boost/json/object.hpp>
#include <span>

#include "model/cards/ItemConfigCollection.h"
#include "model/cards/attributes/GameplayAttributes.h"

namespace Metagame {

// Adds up what a player's equipped items give him: a character to begin with, the equipment on top, and a string
// that scales the stamina and brings the skills. Throws a DataError for an unknown item or level.
class PhysicsAggregator {
public:
    // The configuration must outlive the aggregator.
    explicit PhysicsAggregator(const ItemConfigCollection& itemConfigs) : itemConfigs(itemConfigs) {}

    // A bot's specification overrides some of the items' physics.
    AttributesUtil GetAttributes(std::span<const ServerItem> items,
                                 const boost::json::object* botPhysics = nullptr) const;

    PhysicsAttributes AggregateItems(std::span<const ServerItem> items) const;
    // The speed is that of the aggregated player.
    DeckDependentAttributes GetDeckDependentAttributes(float characterSpeed, std::span<const ServerItem> items) const;
    static DeckDependentAttributes GetDeckDependentAttributes(float characterSpeed,
                                                              const ConstantPhysicsItemInfo& character);
    StringSkillsAttributes GetStringSkillsAttributes(std::span<const ServerItem> items) const;

    // At which level characters of all rarities are equally strong.
    int32_t GetEqualizedCharacterLevel(const ServerItem& character) const {
        return itemConfigs.GetItemConfig(character.Id).MetagameInfo().Rarity == ItemRarity::Common ? 1 : 0;
    }

private:
    const ItemConfigCollection& itemConfigs;
};

}  // namespace Metagame
