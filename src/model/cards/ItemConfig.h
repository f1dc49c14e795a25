#pragma once

#include <boost/json/fwd.hpp>
#include <string>
#include <vector>

#include "model/cards/ItemTypes.h"
#include "model/cards/attributes/AttributeIdentifierType.h"
#include "model/cards/attributes/ItemPhysics.h"
#include "model/cards/attributes/StringSkillsAttributes.h"

namespace Metagame {

// The price of one upgrade of a card.
struct ItemUpgradeInfo {
    int32_t Quantity = 0;  // copies of the card
    int32_t SoftCurrencyCost = 0;
};

// A card's role outside matches: where it's unlocked, how rare it is, and what its upgrades cost.
struct ItemInfo {
    std::string UnlockTourId;
    ItemRarity Rarity = ItemRarity::Common;
    ItemType Type = ItemType::Character;
    int32_t BaseLevel = 0;  // level that players see on a card without upgrades
    int32_t Category = 0;   // ItemCategoryEnum flags
    std::vector<ItemUpgradeInfo> Upgrades;

    static ItemInfo FromJson(const boost::json::object& json);

    bool Is(ItemCategoryEnum category) const { return Category & static_cast<int32_t>(category); }
    int32_t GetMaxLevel() const { return static_cast<int32_t>(Upgrades.size()); }
    bool HasUpgrades() const { return !Upgrades.empty(); }
    bool IsMaxLevel(int32_t level) const { return level >= GetMaxLevel(); }
    // Returns the price of the upgrade from this level, which is zero if there is no next level.
    ItemUpgradeInfo GetMetagameItemUpgradeInfo(int32_t level) const;
    // Returns -1 if there is no next level.
    int32_t GetCopiesForNextLevel(int32_t level) const;
    // Returns true if there is a next level and the player has enough coins for it. Doesn't check the copies of the
    // card.
    bool IsUpgradeAvailable(int32_t level, int64_t softCurrency) const;
};

// The configuration of a card. Levels count its upgrades, starting at 0; GetDisplayLevel returns the level that players
// see.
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

    // Throws an UnknownEntry if the card doesn't have this level.
    const PhysicsItemInfo& GetPhysics(int32_t level) const;
    // Throws a std::logic_error if the card isn't a character.
    const ConstantPhysicsItemInfo& GetConstantPhysics() const;
    const StringSkillsAttributes& SkillAttributes() const { return skills; }
    // The attributes that the card changes and that screens show, in the order of the configuration.
    const std::vector<AttributeIdentifierType>& RelevantAttributes() const { return relevantAttributes; }
    bool IsRelevantAttribute(AttributeIdentifierType attribute) const;
    // Returns the icon names of the relevant attributes.
    std::vector<std::string> GetAbilities() const;

    int32_t GetMaxLevel() const { return info.GetMaxLevel(); }
    int32_t GetNextLevel(int32_t level) const;
    // Lowers the level if players would see a higher one than the cap.
    int32_t GetCappedLevel(int32_t level, int32_t cap) const;
    int32_t GetDisplayLevel(int32_t level) const { return level + info.BaseLevel; }
    int32_t GetDisplayMaxLevel() const { return GetDisplayLevel(GetMaxLevel()); }
    bool IsMaxLevel(int32_t level) const { return info.IsMaxLevel(level); }
    bool IsUpgradeAvailable(int32_t level, int64_t softCurrency) const {
        return info.IsUpgradeAvailable(level, softCurrency);
    }

    // Adds the levels that an older configuration had above this one's highest, because some players may still have the
    // card at such a level.
    void RememberLevels(const ItemConfig& former);
    // Turns a copy of a card into a new one that nobody owns. Only tests use this.
    void Fake(int32_t amountAlready);

private:
    std::string id;
    ItemInfo info;
    std::vector<PhysicsItemInfo> physics;  // by displayed level, starting at 1
    std::vector<AttributeIdentifierType> relevantAttributes;
    ConstantPhysicsItemInfo constantPhysics;
    StringSkillsAttributes skills;
};

}  // namespace Metagame
