#include "model/cards/attributes/StringSkillsAttributes.h"

#include <algorithm>

#include "platform/math/Mathf.h"

namespace Metagame {

namespace {

// If the list is empty, returns a list with the factor 1, which has no effect.
std::vector<float> OrNeutral(std::vector<float> values) { return values.empty() ? std::vector{1.0f} : values; }

}  // namespace

bool CounterStrokeAttributes::HasCounterAgainstStroke(Gameplay::StrokeType type) const {
    return Mask != 0 && (static_cast<int32_t>(type) & Mask) == Mask;
}

SkillAttribute CounterStrokeAttributes::Skill() const {
    AttributeIdentifierType identifier = AttributeIdentifierType::Null;
    if (Mask & static_cast<int32_t>(Gameplay::StrokeType::Backhand)) {
        identifier = AttributeIdentifierType::ScoreBuffBackhand;
    } else if (Mask & static_cast<int32_t>(Gameplay::StrokeType::Forehand)) {
        identifier = AttributeIdentifierType::ScoreBuffForehand;
    }
    return {identifier, ErrorRadiusMultiplier, ErrorRadiusMultiplier > 0.0f};
}

LongCatchAttributes::LongCatchAttributes(std::vector<float> boosts) : maxSpeedBoosts(OrNeutral(std::move(boosts))) {}

void LongCatchAttributes::IncreaseUsage() { used = std::min(used + 1, maxSpeedBoosts.size() - 1); }

SkillAttribute LongCatchAttributes::Skill() const {
    return {AttributeIdentifierType::LongCatch, maxSpeedBoosts.front(), maxSpeedBoosts.front() > 1.0f};
}

QuickCatchAttributes::QuickCatchAttributes(std::vector<float> multipliers)
    : unableToSwingMultipliers(OrNeutral(std::move(multipliers))) {}

void QuickCatchAttributes::IncreaseUsage() { used = std::min(used + 1, unableToSwingMultipliers.size() - 1); }

float QuickCatchAttributes::GetNormalizedHelp(float handicapTime, float unableToSwing, float multiplier) {
    if (multiplier == 1.0f) return 0.0f;
    return Platform::Mathf::Clamp01(((handicapTime + unableToSwing) / unableToSwing - 1.0f) / (multiplier - 1.0f));
}

SkillAttribute QuickCatchAttributes::Skill() const {
    return {AttributeIdentifierType::QuickCatch, unableToSwingMultipliers.front(),
            unableToSwingMultipliers.front() < 1.0f};
}

SkillAttribute StaminaBuffAttributes::Skill() const {
    return {AttributeIdentifierType::StaminaBuff, StaminaMultiplier, StaminaMultiplier > 1.0f};
}

SkillAttribute CriticalBuffAttributes::Skill() const {
    return {AttributeIdentifierType::CriticalBuff, CriticalChance, CriticalChance > 0.0f};
}

std::vector<SkillAttribute> StringSkillsAttributes::Attributes() const {
    std::vector<SkillAttribute> skills;
    for (const CounterStrokeAttributes& counter : Counters) skills.push_back(counter.Skill());
    skills.insert(skills.end(), {LongCatch.Skill(), QuickCatch.Skill(), StaminaBuff.Skill(), CriticalBuff.Skill()});
    return skills;
}

}  // namespace Metagame
