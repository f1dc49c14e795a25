/*
 * Turns a card's JSON into an ItemConfig and answers questions about its levels, prices and
 * attributes. ItemConfig::FromJson hands the "metagame" part to ItemInfo::FromJson, then reads the
 * attribute rows and the skills. Prices are indexed by the number of upgrades, but attribute rows
 * by the number that players see, so BaseLevel links the two numberings. Prices alone decide the
 * maximum level; the attribute table can be longer, above all after RememberLevels.
 */
#include "model/cards/ItemConfig.h"

#include <algorithm>
#include <stdexcept>

#include "core/net/UniqueIdUtil.h"
#include "core/util/Ascii.h"
#include "core/util/SimpleJson.h"
#include "model/UnknownEntry.h"
#include "model/cards/attributes/AttributeIdentifier.h"

namespace Metagame {

using Utils::Convert;
using Utils::FindObject;
using Utils::Get;
using Utils::GetWithDefault;

namespace {

using Json = boost::json::object;

// Several keys can lead to one attribute, so callers have to remove duplicates themselves. Null
// marks a key that has no attribute to show.
AttributeIdentifierType AttributeOf(std::string_view physicsName) {
    using enum AttributeIdentifierType;
    if (physicsName == "servePower" || physicsName == "serveAccuracy") return Serve;
    if (physicsName == "volleyPower" || physicsName == "volleyAccuracy") return Volley;
    if (physicsName == "backhandPower" || physicsName == "backhandAccuracy") return Backhand;
    if (physicsName == "fronthandPower" || physicsName == "fronthandAccuracy") return Forehand;
    if (physicsName == "speed") return Speed;
    if (physicsName == "stamina") return Stamina;
    return Null;
}

// Reads a skill's list of multipliers, which the file can contain as numbers or as strings.
std::vector<float> ReadMultipliers(const Json& json) { return Get<std::vector<float>>(json, "multipliers"); }

StringSkillsAttributes ReadSkills(const Json& json) {
    // A skill that the JSON doesn't mention keeps its default value.
    StringSkillsAttributes skills;
    skills.Counters = Utils::GetObjects(json, "counterStroke", [](const Json& counter) {
        return CounterStrokeAttributes{Get<int32_t>(counter, "strokeMask"),
                                       Get<float>(counter, "errorRadiusMultiplier")};
    });
    if (const Json* skill = FindObject(json, "longCatch"))
        skills.LongCatch = LongCatchAttributes(ReadMultipliers(*skill));
    if (const Json* skill = FindObject(json, "quickCatch")) {
        skills.QuickCatch = QuickCatchAttributes(ReadMultipliers(*skill));
    }
    if (const Json* skill = FindObject(json, "staminaBuff")) skills.StaminaBuff = {Get<float>(*skill, "multiplier")};
    if (const Json* skill = FindObject(json, "criticalBuff")) {
        skills.CriticalBuff = {Get<float>(*skill, "chance"), Get<float>(*skill, "multiplier")};
    }
    return skills;
}

}  // namespace

ItemInfo ItemInfo::FromJson(const Json& json) {
    ItemInfo info{
        .UnlockTourId = Get<std::string>(json, "tour"),
        .Rarity = static_cast<ItemRarity>(Get<int32_t>(json, "rarity")),
        .Type = static_cast<ItemType>(Get<int32_t>(json, "type")),
        .BaseLevel = GetWithDefault(json, "baseLevel", 1),
        .Category = Get<int32_t>(json, "category"),
        .Upgrades = {},
    };
    // Entry i is the price of going from level i to level i + 1, so the length of this array is
    // also the maximum level.
    for (const auto& element : Get<boost::json::array>(json, "upgrades")) {
        const Json& upgrade = Convert<Json>(element);
        info.Upgrades.push_back({GetWithDefault(upgrade, "quantity", 0), Get<int32_t>(upgrade, "softCost")});
    }
    return info;
}

ItemUpgradeInfo ItemInfo::GetMetagameItemUpgradeInfo(int32_t level) const {
    // IsMaxLevel only checks the upper end, so negative levels need their own check before
    // indexing. With three upgrades, levels 0 to 2 have a price, and level 3 gets the zero
    // default.
    return level >= 0 && !IsMaxLevel(level) ? Upgrades[level] : ItemUpgradeInfo{};
}

int32_t ItemInfo::GetCopiesForNextLevel(int32_t level) const {
    // A negative level isn't a maximum level, so it gives 0 copies here, not -1.
    return IsMaxLevel(level) ? -1 : GetMetagameItemUpgradeInfo(level).Quantity;
}

bool ItemInfo::IsUpgradeAvailable(int32_t level, int64_t softCurrency) const {
    // The first check is needed because the price at the maximum level is zero, which any balance
    // of zero or more would cover.
    return !IsMaxLevel(level) && softCurrency >= GetMetagameItemUpgradeInfo(level).SoftCurrencyCost;
}

ItemConfig ItemConfig::FromJson(std::string id, const Json& json) {
    ItemConfig item;
    item.id = std::move(id);
    item.info = ItemInfo::FromJson(Get<Json>(json, "metagame"));
    for (const auto& element : Get<boost::json::array>(json, "physics")) {
        item.physics.push_back(Convert<PhysicsItemInfo>(element));
        for (const auto& member : element.as_object()) {
            const AttributeIdentifierType attribute = AttributeOf(member.key());
            // The attributes are gathered over the rows of all levels, in order of first
            // appearance. The keys "servePower", "speed" and "serveAccuracy" give Serve and Speed,
            // because the third key finds Serve already in the list.
            if (attribute == AttributeIdentifierType::Null || item.IsRelevantAttribute(attribute)) continue;
            item.relevantAttributes.push_back(attribute);
        }
    }
    item.constantPhysics = GetWithDefault(json, "non_upgradable_physics", ConstantPhysicsItemInfo());
    if (const Json* skills = FindObject(json, "skills")) item.skills = ReadSkills(*skills);
    return item;
}

const PhysicsItemInfo& ItemConfig::GetPhysics(int32_t level) const {
    // Computed in 64 bits so that an extreme level can't overflow before the range check. With a
    // BaseLevel of 3, level 0 reads index 2, the row for the number 3.
    const int64_t index = int64_t{level} + info.BaseLevel - 1;
    if (index < 0 || index >= static_cast<int64_t>(physics.size())) {
        throw UnknownEntry("the item " + id + " has no level " + std::to_string(level));
    }
    return physics[index];
}

const ConstantPhysicsItemInfo& ItemConfig::GetConstantPhysics() const {
    if (!IsCharacter()) {
        throw std::logic_error(std::string("Should not access ConstantPhysics through a item of type ") +
                               Utils::ToUpperAscii(TraitsOf(Type()).name));
    }
    return constantPhysics;
}

bool ItemConfig::IsRelevantAttribute(AttributeIdentifierType attribute) const {
    return std::ranges::find(relevantAttributes, attribute) != relevantAttributes.end();
}

std::vector<std::string> ItemConfig::GetAbilities() const {
    std::vector<std::string> icons;
    for (const AttributeIdentifierType attribute : relevantAttributes) {
        icons.push_back(AttributeIdentifier::GetAttributeIconName(attribute));
    }
    return icons;
}

void ItemConfig::RememberLevels(const ItemConfig& former) {
    // Rows that both configurations have keep their current values. With 10 rows now and 12
    // before, the rows at index 10 and 11 are appended. The prices stay as they are, so
    // GetMaxLevel doesn't change and only GetPhysics reaches the added levels.
    for (size_t level = physics.size(); level < former.physics.size(); ++level)
        physics.push_back(former.physics[level]);
}

void ItemConfig::Fake(int32_t amountAlready) {
    id = Utils::UniqueIdUtil::Generate().ToString();
    info.UnlockTourId = "Tour" + std::to_string(amountAlready);
}

// A level above the maximum, which a remembered card can have, comes back as the maximum and thus
// lower than it was.
int32_t ItemConfig::GetNextLevel(int32_t level) const { return std::min(level + 1, GetMaxLevel()); }

int32_t ItemConfig::GetCappedLevel(int32_t level, int32_t cap) const {
    // The cap applies to the number that players see, so the result is converted back. With a
    // BaseLevel of 3, level 4 is shown as 7; a cap of 5 gives 5 - 3 = 2. A cap below BaseLevel
    // gives a negative level, which GetPhysics still accepts if the row exists: a cap of 2 gives
    // -1, and so index 1.
    return std::min(GetDisplayLevel(level), cap) - info.BaseLevel;
}

}  // namespace Metagame
