#include "model/cards/attributes/UIItemAttributeFactory.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "model/cards/SkinConfigInfoCollection.h"

namespace Metagame {

using Type = AttributeIdentifierType;

namespace {

constexpr Type FixedAttributes[] = {Type::Speed,  Type::Stamina,  Type::Serve,
                                    Type::Volley, Type::Forehand, Type::Backhand};
constexpr float MaxConsumableAttribute = 400.0f;
constexpr float MaxSkinAttribute = 10.0f;
constexpr float Least = std::numeric_limits<float>::denorm_min();

StrokeAttributes PhysicsOf(const PhysicsItemInfo& item, Type type) {
    switch (type) {
        case Type::Serve: return {item.PowerServe, item.AccuracyServe};
        case Type::Volley: return {item.PowerVolley, item.AccuracyVolley};
        case Type::Backhand: return {item.PowerBackhand, item.AccuracyBackhand};
        case Type::Forehand: return {item.PowerForehand, item.AccuracyForehand};
        case Type::Speed: return {item.Speed, 0.0f};
        case Type::Stamina: return {item.Stamina, 0.0f};
        default: return {};
    }
}

double Polynomial(double x, const std::vector<double>& constants) {
    double sum = 0.0;
    for (size_t i = 0; i < constants.size(); ++i) sum += constants[i] * std::pow(x, static_cast<double>(i));
    return sum;
}

// Returns how much of the deck's value comes from the racket string. The deck's value has already been multiplied by
// the racket string's factor.
float RelativeAttribute(float deck, float factor) { return deck - deck / (std::abs(factor) > Least ? factor : 1.0f); }

auto NormalizerOf(const AttributesConfig& attributes) {
    return [&attributes](float value, float slowdownFactor) {
        return attributes.GetAttributeValueNormalizedBySlowdownFactor(value, slowdownFactor);
    };
}

}  // namespace

UIItemAttributeFactory::UIItemAttributeFactory(const ItemConfigCollection& items, const AttributesConfig& attributes,
                                               const SkinConfigInfoCollection& skins,
                                               const Marrowvale::Localization& texts)
    : attributes(attributes), skins(skins), texts(texts), physicsAggregator(items) {
    for (const auto& [id, item] : items.Items()) {
        if (item.IsString() || item.Type() == ItemType::Skin) continue;
        float& most = item.IsCharacter() ? maxCharacterAttribute : maxItemAttribute;
        most = std::max(most, ItemMaxAttributeValue(item));
    }
}

UIItemAttributeData UIItemAttributeFactory::ParseAttribute(ItemType itemType, Type type, StrokeAttributes shown,
                                                           StrokeAttributes own, float maxValue) const {
    const AttributeConfiguration& config = attributes.GetAttributeConfiguration(type);
    const double sum = Polynomial(shown.Power, config.PowerConstants) * double{config.PowerRatio} +
                       Polynomial(shown.Accuracy, config.AccuracyConstants) * double{1.0f - config.PowerRatio} +
                       double{attributes.GetAttributeIncrement(itemType, type)};
    constexpr double Largest = 2147483520.0;  // the largest float that fits into an int32_t
    const auto value = static_cast<float>(std::clamp(std::floor(sum), 0.0, Largest));
    const bool isRelevant = std::max(std::abs(own.Power), std::abs(own.Accuracy)) > Least;

    UIItemAttributeData attribute(DisplayerOf<UIIntegerDisplayFormatter>(), type, value, maxValue, isRelevant, texts);
    attribute.AttributeBuff = own.Accuracy > Least ? (own.Power + own.Accuracy) / 2.0f : own.Power;
    attribute.AttributeTier =
        attributes.GetAttributeTier(std::nearbyint(double{attribute.AttributeBuff} * 10.0) / 10.0);
    attribute.GetAttributeValueNormalizedBySlowdownFactor = NormalizerOf(attributes);
    return attribute;
}

UIItemAttributeData UIItemAttributeFactory::ParseSkillAttribute(const SkillAttribute& skill) const {
    UIItemAttributeData attribute(DisplayerOf<UIIntegerDisplayFormatter>(), skill.IdentifierType, skill.Value,
                                  skill.Value, true, texts);
    attribute.AttributeTier = attributes.GetSkillAttributeTier(skill.IdentifierType, skill.Value);
    attribute.GetAttributeValueNormalizedBySlowdownFactor = NormalizerOf(attributes);
    return attribute;
}

AttributeList UIItemAttributeFactory::ParseForItemAbsolute(ItemType itemType, const PhysicsItemInfo& physics,
                                                           float maxValue) const {
    AttributeList list;
    for (const Type type : FixedAttributes) {
        const StrokeAttributes own = PhysicsOf(physics, type);
        list.push_back(ParseAttribute(itemType, type, own, own, maxValue));
    }
    return list;
}

AttributeList UIItemAttributeFactory::ParseForItemRelative(ItemType itemType, const PhysicsItemInfo& physics,
                                                           const PhysicsAttributes& deck, float maxValue) const {
    AttributeList list;
    for (const Type type : FixedAttributes) {
        const StrokeAttributes own = PhysicsOf(physics, type);
        const StrokeAttributes whole = deck.GetAttributePhysics(type);
        const StrokeAttributes gain{RelativeAttribute(whole.Power, own.Power),
                                    RelativeAttribute(whole.Accuracy, own.Accuracy)};
        list.push_back(ParseAttribute(itemType, type, gain, own, maxValue));
    }
    return list;
}

AttributeList UIItemAttributeFactory::GetItemAttributes(const ItemConfig& item, int32_t level) const {
    return ParseForItemAbsolute(item.Type(), item.GetPhysics(level),
                                item.IsEquipment() ? maxItemAttribute : maxCharacterAttribute);
}

AttributeList UIItemAttributeFactory::GetItemRelevantAttributes(const ItemConfig& item, int32_t level) const {
    AttributeList list = GetItemAttributes(item, level);
    std::erase_if(
        list, [&](const auto& attribute) { return !item.IsRelevantAttribute(attribute.AttributeIdentifierType()); });
    // Move the main attribute of the card to the front.
    const Type primary = AttributesConfig::GetItemPrimaryAttribute(item.Type());
    std::stable_partition(list.begin(), list.end(),
                          [&](const auto& attribute) { return attribute.AttributeIdentifierType() == primary; });
    return list;
}

// Returns an empty list for skins that aren't in the configuration, such as the coach's.
AttributeList UIItemAttributeFactory::GetSkinRelevantAttributes(const std::string& skinId) const {
    if (!skins.HasSkin(skinId)) return {};
    const PhysicsItemInfo* physics = skins.GetSkinConfig(skinId).GetPhysics();
    return physics ? ParseForItemAbsolute(ItemType::Skin, *physics, MaxSkinAttribute) : AttributeList();
}

AttributeList UIItemAttributeFactory::GetConsumableAttributes(const ItemConfig& string,
                                                              std::span<const ServerItem> deck) const {
    return ParseForItemRelative(string.Type(), string.GetPhysics(0), physicsAggregator.AggregateItems(deck),
                                MaxConsumableAttribute);
}

AttributeList UIItemAttributeFactory::GetConsumableRelevantAttributes(const ItemConfig& string) const {
    AttributeList list = ParseForItemRelative(string.Type(), string.GetPhysics(0), {}, MaxConsumableAttribute);
    for (const SkillAttribute& skill : string.SkillAttributes().Attributes()) {
        if (skill.Displayable) list.push_back(ParseSkillAttribute(skill));
    }
    std::erase_if(list, [](const auto& attribute) { return !attribute.IsRelevantToDisplay(); });
    std::ranges::stable_sort(list, {}, &UIItemAttributeData::AttributeTier);
    return list;
}

float UIItemAttributeFactory::ItemMaxAttributeValue(const ItemConfig& item) const {
    float most = 0.0f;
    for (const auto& attribute : ParseForItemAbsolute(item.Type(), item.GetPhysics(item.GetMaxLevel()), 0.0f)) {
        if (item.IsRelevantAttribute(attribute.AttributeIdentifierType()))
            most = std::max(most, attribute.StartValue());
    }
    return most;
}

}  // namespace Metagame
