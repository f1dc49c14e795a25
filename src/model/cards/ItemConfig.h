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
    int32_t Quantity = 0;  // copies of the card
    int32_t SoftCurrencyCost = 0;
};

// A card's place in the game around the matches.
struct ItemInfo {
    std::string UnlockTourId;
    ItemRarity Rarity = ItemRarity::Common;
    ItemType Type = ItemType::Character;
    int32_t BaseLevel = 0;  // that a new card is shown with
    int32_t Category = 0;   // ItemCategoryEnum flags
    std::vector<ItemUpgradeInfo> Upgrades;

    static ItemInfo FromJson(const boost::json::object& json);

    bool Is(ItemCategoryEnum category) const { return Category & static_cast<int32_t>(category); }
    int32_t GetMaxLevel() const { return static_cast<int32_t>(Upgrades.size()); }
    bool HasUpgrades() const { return !Upgrades.empty(); }
    bool IsMaxLevel(int32_t level) const { return level >= GetMaxLevel(); }
    // Costs nothing when there is none.
    ItemUpgradeInfo GetMetagameItemUpgradeInfo(int32_t level) const;
    // -1 when there is no next level.
    int32_t GetCopiesForNextLevel(int32_t level) const;
    // Whether the coins suffice; the copies are counted elsewhere.
    bool IsUpgradeAvailable(int32_t level, int64_t softCurrency) const;
};

// One card. Levels count the upgrades done, from 0; players see them on top of the base level.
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

    // Throws a DataError for a level that the card does not have.
    const PhysicsItemInfo& GetPhysics(int32_t level) const;
    // Throws a std::logic_error for anything but a character.
    const ConstantPhysicsItemInfo& GetConstantPhysics() const;
    const StringSkillsAttributes& SkillAttributes() const { return skills; }
    // What the item's numbers touch and screens show, in the order of the configuration.
    const std::vector<AttributeIdentifierType>& RelevantAttributes() const { return relevantAttributes; }
    bool IsRelevantAttribute(AttributeIdentifierType attribute) const;
    // The names of their icons.
    std::vector<std::string> GetAbilities() const;

    int32_t GetMaxLevel() const { return info.GetMaxLevel(); }
    int32_t GetNextLevel(int32_t level) const;
    // The highest level up to this one that shows no more than the cap.
    int32_t GetCappedLevel(int32_t level, int32_t cap) const;
    int32_t GetDisplayLevel(int32_t level) const { return level + info.BaseLevel; }
    int32_t GetDisplayMaxLevel() const { return GetDisplayLevel(GetMaxLevel()); }
    bool IsMaxLevel(int32_t level) const { return info.IsMaxLevel(level); }
    bool IsUpgradeAvailable(int32_t level, int64_t softCurrency) const {
        return info.IsUpgradeAvailable(level, softCurrency);
    }

    // Takes the strengths of levels that it once had, and whose owners have not heard yet that they are gone.
    void RememberLevels(const ItemConfig& former);
    // Makes a copy another card, which nobody owns yet: screens fill up short lists with such cards.
    void Fake(int32_t amountAlready);

private:
    std::string id;
    ItemInfo info;
    std::vector<PhysicsItemInfo> physics;  // by the level that players see, from 1
    std::vector<AttributeIdentifierType> relevantAttributes;
    ConstantPhysicsItemInfo constantPhysics;
    StringSkillsAttributes skills;
};

}  // namespace Metagame
