#include "metagame/model/ItemConfig.h"

#include <algorithm>
#include <stdexcept>

#include "core/util/SimpleJson.h"
#include "platform/data/JsonRecord.h"

namespace Metagame {

using Utils::FindObject;
using Utils::Get;
using Utils::GetWithDefault;

namespace {

using Json = boost::json::object;

template <class Record>
Record ReadOptionalFields(const Json& json) {
    Record record;
    Record::Describe(record, [&](const char* name, auto& field) { field = GetWithDefault(json, name, field); });
    return record;
}

const Json& Object(const boost::json::value& value) {
    if (const Json* object = value.if_object()) return *object;
    throw Platform::DataError("expected an object");
}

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

std::vector<float> ReadMultipliers(const Json& json) {
    return Platform::Json::ReadAs<std::vector<float>>(Get<boost::json::value>(json, "multipliers"));
}

StringSkillsAttributes ReadSkills(const Json& json) {
    StringSkillsAttributes skills;
    if (const auto* counters = Utils::FindArray(json, "counterStroke")) {
        for (const auto& element : *counters) {
            const Json& counter = Object(element);
            skills.Counters.push_back({Get<int32_t>(counter, "strokeMask"), Get<float>(counter, "errorRadiusMultiplier")});
        }
    }
    if (const Json* skill = FindObject(json, "longCatch")) skills.LongCatch = LongCatchAttributes(ReadMultipliers(*skill));
    if (const Json* skill = FindObject(json, "quickCatch")) {
        skills.QuickCatch = QuickCatchAttributes(ReadMultipliers(*skill));
    }
    if (const Json* skill = FindObject(json, "staminaBuff")) skills.StaminaBuff = {Get<float>(*skill, "multiplier")};
    if (const Json* skill = FindObject(json, "criticalBuff")) {
        skills.CriticalBuff = {Get<float>(*skill, "chance"), Get<float>(*skill, "multiplier")};
    }
    return skills;
}

const char* NameOf(ItemType type) {
    static constexpr const char* Names[] = {"CHARACTER", "RACKET",  "SHOES",  "GRIP", "WRISTBAND",
                                            "TRAINER",   "WORKOUT", "STRING", "SKIN"};
    const auto index = static_cast<size_t>(type);
    return index < std::size(Names) ? Names[index] : "unknown";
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
    for (const auto& element : Get<boost::json::array>(json, "upgrades")) {
        const Json& upgrade = Object(element);
        info.Upgrades.push_back({GetWithDefault(upgrade, "quantity", 0), Get<int32_t>(upgrade, "softCost")});
    }
    return info;
}

ItemUpgradeInfo ItemInfo::GetMetagameItemUpgradeInfo(int32_t level) const {
    return level >= 0 && !IsMaxLevel(level) ? Upgrades[level] : ItemUpgradeInfo{};
}

int32_t ItemInfo::GetCopiesForNextLevel(int32_t level) const {
    return IsMaxLevel(level) ? -1 : GetMetagameItemUpgradeInfo(level).Quantity;
}

bool ItemInfo::IsUpgradeAvailable(int32_t level, int64_t softCurrency) const {
    return !IsMaxLevel(level) && softCurrency >= GetMetagameItemUpgradeInfo(level).SoftCurrencyCost;
}

ItemConfig ItemConfig::FromJson(std::string id, const Json& json) {
    ItemConfig item;
    item.id = std::move(id);
    item.info = ItemInfo::FromJson(Get<Json>(json, "metagame"));
    for (const auto& element : Get<boost::json::array>(json, "physics")) {
        const Json& level = Object(element);
        item.physics.push_back(ReadOptionalFields<PhysicsItemInfo>(level));
        for (const auto& member : level) {
            const AttributeIdentifierType attribute = AttributeOf(member.key());
            const bool isNew = std::ranges::find(item.relevantAttributes, attribute) == item.relevantAttributes.end();
            if (attribute != AttributeIdentifierType::Null && isNew) item.relevantAttributes.push_back(attribute);
        }
    }
    if (const Json* constants = FindObject(json, "non_upgradable_physics")) {
        item.constantPhysics = ReadOptionalFields<ConstantPhysicsItemInfo>(*constants);
    }
    if (const Json* skills = FindObject(json, "skills")) item.skills = ReadSkills(*skills);
    return item;
}

const PhysicsItemInfo& ItemConfig::GetPhysics(int32_t level) const {
    const int64_t index = int64_t{level} + info.BaseLevel - 1;
    if (index < 0 || index >= static_cast<int64_t>(physics.size())) {
        throw Platform::DataError("the item " + id + " has no level " + std::to_string(level));
    }
    return physics[index];
}

const ConstantPhysicsItemInfo& ItemConfig::GetConstantPhysics() const {
    if (!IsCharacter()) {
        throw std::logic_error(std::string("Should not access ConstantPhysics through a item of type ") + NameOf(Type()));
    }
    return constantPhysics;
}

int32_t ItemConfig::GetNextLevel(int32_t level) const { return std::min(level + 1, GetMaxLevel()); }

int32_t ItemConfig::GetCappedLevel(int32_t level, int32_t cap) const {
    return std::min(GetDisplayLevel(level), cap) - info.BaseLevel;
}

}  // namespace Metagame
