#include "model/cards/attributes/AttributesConfig.h"

#include <algorithm>
#include <cmath>

#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"
#include "platform/math/Mathf.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;
using enum AttributeIdentifierType;

namespace {

constexpr const char* AttributeNames[] = {"power",    "accuracy", "serve",   "volley",  "backhand",
                                          "forehand", "speed",    "recover", "stamina", "response"};

AttributeIdentifierType AttributeOf(const std::string& name) {
    const auto found = std::ranges::find(AttributeNames, name);
    if (found != std::end(AttributeNames)) return static_cast<AttributeIdentifierType>(found - AttributeNames);
    Logger::LogError("Unable to get AttributeIdentifierType: {name}", name);
    return Null;
}

ItemType ItemTypeOf(const std::string& name) {
    const auto found = std::ranges::find(ItemTypes, name, &ItemTypeTraits::place);
    if (found != ItemTypes.end()) return static_cast<ItemType>(found - ItemTypes.begin());
    Logger::LogError("Unable to get ItemType: {name}", name);
    return static_cast<ItemType>(-1);
}

// Reads a list of constants. Each constant is either a number, or a fraction such as [1, 3] for one third.
std::vector<double> ReadConstants(const object& json, const char* key) {
    std::vector<double> constants;
    for (const auto& element : Utils::GetWithDefault(json, key, boost::json::array())) {
        if (!element.is_array()) {
            constants.push_back(Utils::Convert<double>(element));
            continue;
        }
        const auto fraction = Utils::Convert<std::vector<double>>(element);
        if (fraction.empty()) throw Platform::DataError(std::string(key) + ": a fraction is empty");
        constants.push_back(fraction.size() > 1 ? fraction[0] / fraction[1] : fraction[0]);
    }
    return constants;
}

AttributeIncrement ReadIncrement(const object& json) {
    AttributeIncrement increment;
    for (const auto& [name, value] : Utils::ToDictionary<float>(json)) {
        if (name == "default") {
            increment.DefaultIncrement = value;
        } else {
            increment.AttributesIncrement[AttributeOf(name)] = value;
        }
    }
    return increment;
}

// Returns the tier that has this value, starting at 1. Returns 0 if no tier has the value.
int16_t TierOf(const std::vector<double>& tiers, double value) {
    const auto found = std::ranges::find_if(tiers, [&](double tier) { return std::abs(value - tier) < 0.01; });
    return static_cast<int16_t>(found == tiers.end() ? 0 : found - tiers.begin() + 1);
}

}  // namespace

float AttributeIncrement::GetAttributeIncrement(AttributeIdentifierType attribute) const {
    const float* increment = AttributesIncrement.Find(attribute);
    return increment ? *increment : DefaultIncrement;
}

void AttributesConfig::UpdateConfig(const object& data) {
    attributes.clear();
    attributeIncrements.clear();
    const object* content = ReadHashAndContent(data);
    if (!content) return;
    for (const auto& member : Get<object>(*content, "attributes")) {
        const object& json = Utils::Convert<object>(member.value());
        attributes[AttributeOf(member.key())] = {Utils::GetWithDefault(json, "powerRatio", 1.0f),
                                                 ReadConstants(json, "powerConstants"),
                                                 ReadConstants(json, "accuracyConstants")};
    }
    using Numbers = std::vector<double>;
    attributeTiers = Get<Numbers>(*content, "attributeTiers");
    const object& skills = Get<object>(*content, "skillAttributeTiers");
    skillTiers[QuickCatch] = Get<Numbers>(skills, "quickCatch");
    skillTiers[LongCatch] = Get<Numbers>(skills, "longCatch");
    skillTiers[CriticalBuff] = Get<Numbers>(skills, "criticalBuff");
    skillTiers[StaminaBuff] = Get<Numbers>(skills, "staminaBuff");
    for (const auto& member : Get<object>(*content, "attributeIncrement")) {
        attributeIncrements[ItemTypeOf(member.key())] = ReadIncrement(Utils::Convert<object>(member.value()));
    }

    const object& slowdown = Get<object>(*content, "slowdownFactor");
    const Numbers constants = Get<Numbers>(slowdown, "constant"), valuesPowers = Get<Numbers>(slowdown, "valuesPowers"),
                  slowdownPowers = Get<Numbers>(slowdown, "slowdownFactorPowers");
    if (constants.size() != valuesPowers.size() || constants.size() != slowdownPowers.size()) {
        Logger::LogError("SlowdownFactor config has different list sizes: const({0}) values({1}) slow({2})",
                         constants.size(), valuesPowers.size(), slowdownPowers.size());
    }
    slowdownTerms.clear();
    const size_t count = std::min({constants.size(), valuesPowers.size(), slowdownPowers.size()});
    for (size_t i = 0; i < count; ++i) slowdownTerms.push_back({constants[i], valuesPowers[i], slowdownPowers[i]});
}

const AttributeConfiguration& AttributesConfig::GetAttributeConfiguration(AttributeIdentifierType attribute) const {
    if (const AttributeConfiguration* known = attributes.Find(attribute)) return *known;
    throw Platform::DataError("the attribute " + std::to_string(static_cast<int>(attribute)) + " is not configured");
}

float AttributesConfig::GetAttributeIncrement(ItemType type, AttributeIdentifierType attribute) const {
    const AttributeIncrement* increment = attributeIncrements.Find(type);
    return increment ? increment->GetAttributeIncrement(attribute) : 0.0f;
}

int16_t AttributesConfig::GetAttributeTier(double value) const { return TierOf(attributeTiers, value); }

int16_t AttributesConfig::GetSkillAttributeTier(AttributeIdentifierType skill, double value) const {
    const std::vector<double>* tiers = skillTiers.Find(skill);
    return tiers ? TierOf(*tiers, value) : int16_t{0};
}

float AttributesConfig::GetAttributeValueNormalizedBySlowdownFactor(float attributeValue, float slowdownFactor) const {
    double sum = 0.0;
    for (const SlowdownTerm& term : slowdownTerms) {
        sum += term.constant * std::pow(double{attributeValue}, term.valuesPower) *
               std::pow(double{slowdownFactor}, term.slowdownFactorPower);
    }
    return Platform::Mathf::Clamp01(static_cast<float>(sum));
}

}  // namespace Metagame
