#pragma once

#include <boost/json/fwd.hpp>
#include <string>
#include <vector>

#include "model/cards/ItemTypes.h"
#include "model/cards/attributes/AttributeIdentifierType.h"
#include "model/cards/attributes/ItemPhysics.h"
#include "model/cards/attributes/StringSkillsAttributes.h"

namespace Metagame {

// What one upgrade of a card costs.
struct ItemUpgradeInfo {
    int32_t Quantity = 0;  // number of copies of the card
    int32_t SoftCurrencyCost = 0;
};

// The properties of a card that matter outside matches: where it's unlocked, how rare it is, and what its upgrades
// cost.
struct ItemInfo {
    std::string UnlockTourId;
    ItemRarity Rarity = ItemRarity::Common;
    ItemType Type = ItemType::Character;
    int32_t BaseLevel = 0;  // the level that players see on the card before the first upgrade
    int32_t Category = 0;   // a combination of ItemCategoryEnum flags
    std::vector<ItemUpgradeInfo> Upgrades;

    static ItemInfo FromJson(const boost::json::object& json);

    bool Is(ItemCategoryEnum category) const { return Category & static_cast<int32_t>(category); }
    int32_t GetMaxLevel() const { return static_cast<int32_t>(Upgrades.size()); }
    bool HasUpgrades() const { return !Upgrades.empty(); }
    bool IsMaxLevel(int32_t level) const { return level >= GetMaxLevel(); }
    // Returns the price of the upgrade from this level to the next one. The price is zero if there is no next level.
    ItemUpgradeInfo GetMetagameItemUpgradeInfo(int32_t level) const;
    // Returns how many copies of the card the next upgrade costs, or -1 if there is no next level.
    int32_t GetCopiesForNextLevel(int32_t level) const;
    // Returns true if there is a next level and the player has enough coins for it. Doesn't check whether the player
    // has enough copies of the card.
    bool IsUpgradeAvailable(int32_t level, int64_t softCurrency) const;
};

// The configuration of a card. A level is the number of upgrades, starting at 0. Players see a different number, which
// GetDisplayLevel returns.
class ItemConfig {
public:
    static ItemConfig FromJson(std::string id, const boost::json::object& json);

    const std::string& Id() const { return id; }
    const ItemInfo& MetagameInfo() const { return info; }
    ItemType Type() const { return info.Type; }
    bool IsCharacter() const { return Type() == ItemType::Character; }
    bool IsString() const { return Type() == ItemType::String; }
    bool IsEquipment() const { return !IsCharacter() && !IsString(); }
    bool IsConsumable() const { return info.Is(ItemCategoryEnum::ConsumableItem); }
    bool IsStarterItem() const { return !info.HasUpgrades() && !IsString(); }

    // Returns the card's attributes at this level. Throws an UnknownEntry if the card doesn't have the level.
    const PhysicsItemInfo& GetPhysics(int32_t level) const;
    // Returns the attributes that don't depend on the level. Throws a std::logic_error if the card isn't a character.
    const ConstantPhysicsItemInfo& GetConstantPhysics() const;
    const StringSkillsAttributes& SkillAttributes() const { return skills; }
    // The attributes that the card changes and that players see, in the order of the configuration.
    const std::vector<AttributeIdentifierType>& RelevantAttributes() const { return relevantAttributes; }
    bool IsRelevantAttribute(AttributeIdentifierType attribute) const;
    // Returns the names of the icons for the attributes in RelevantAttributes(), in the same order.
    std::vector<std::string> GetAbilities() const;

    int32_t GetMaxLevel() const { return info.GetMaxLevel(); }
    int32_t GetNextLevel(int32_t level) const;
    // Returns the level, lowered if necessary so that the number that players see isn't above `cap`.
    int32_t GetCappedLevel(int32_t level, int32_t cap) const;
    int32_t GetDisplayLevel(int32_t level) const { return level + info.BaseLevel; }
    int32_t GetDisplayMaxLevel() const { return GetDisplayLevel(GetMaxLevel()); }
    bool IsMaxLevel(int32_t level) const { return info.IsMaxLevel(level); }
    bool IsUpgradeAvailable(int32_t level, int64_t softCurrency) const {
        return info.IsUpgradeAvailable(level, softCurrency);
    }

    // Adds higher levels that only an older configuration has, because some players might still have the card at such a
    // level.
    void RememberLevels(const ItemConfig& former);
    // Turns this copy of a card's configuration into a new card that no player owns. Only tests use this.
    void Fake(int32_t amountAlready);

private:
    std::string id;
    ItemInfo info;
    std::vector<PhysicsItemInfo> physics;  // the first entry is for the level that players see as 1
    std::vector<AttributeIdentifierType> relevantAttributes;
    ConstantPhysicsItemInfo constantPhysics;
    StringSkillsAttributes skills;
};

}  // namespace Metagame
