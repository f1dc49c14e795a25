#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "ecs/components/StrokeType.h"
#include "model/cards/attributes/AttributeIdentifierType.h"

namespace Metagame {

// A skill of a string, as screens show it.
struct SkillAttribute {
    AttributeIdentifierType IdentifierType;
    float Value;
    bool Displayable;  // false for a skill without any effect
};

// Makes the player's replies to certain strokes more accurate.
struct CounterStrokeAttributes {
    int32_t Mask = 0;  // StrokeType flags; the opponent's stroke must have all of them
    float ErrorRadiusMultiplier = 0.0f;

    bool HasCounterAgainstStroke(Gameplay::StrokeType type) const;
    SkillAttribute Skill() const;
};

// Lets a player run faster to reach a ball that would be too far away. Each use switches to the next boost in the list.
class LongCatchAttributes {
public:
    LongCatchAttributes() = default;
    explicit LongCatchAttributes(std::vector<float> maxSpeedBoosts);

    // The factor by which the player must run faster to reach the current ball.
    float CurrentSpeedBoost = 1.0f;

    float GetMaxSpeedBoost() const { return maxSpeedBoosts[used]; }
    bool HasEffect() const { return GetMaxSpeedBoost() > 1.0f; }
    float GetNormalizedHelp() const { return (CurrentSpeedBoost - 1.0f) / (GetMaxSpeedBoost() - 1.0f); }
    const std::vector<float>& MaxSpeedBoosts() const { return maxSpeedBoosts; }
    void IncreaseUsage();
    void ResetUsage() { used = 0; }
    SkillAttribute Skill() const;

private:
    std::vector<float> maxSpeedBoosts{1.0f};
    size_t used = 0;
};

// Lets a player hit a ball that arrives too soon. Each use switches to the next multiplier in the list.
class QuickCatchAttributes {
public:
    QuickCatchAttributes() = default;
    explicit QuickCatchAttributes(std::vector<float> unableToSwingMultipliers);

    // Returns the factor that shortens the time in which the player can't swing.
    float GetUnableToSwingMultiplier() const { return unableToSwingMultipliers[used]; }
    bool HasEffect(float handicapTime) const { return handicapTime < 0.0f && GetUnableToSwingMultiplier() < 1.0f; }
    // Returns how much of the skill's help a stroke needed, from 0 to 1.
    static float GetNormalizedHelp(float handicapTime, float unableToSwing, float multiplier);
    const std::vector<float>& UnableToSwingMultipliers() const { return unableToSwingMultipliers; }
    void IncreaseUsage();
    void ResetUsage() { used = 0; }
    SkillAttribute Skill() const;

private:
    std::vector<float> unableToSwingMultipliers{1.0f};
    size_t used = 0;
};

struct StaminaBuffAttributes {
    float StaminaMultiplier = 1.0f;
    SkillAttribute Skill() const;
};

// Gives strokes a chance of more power, unless the player hits the ball badly.
struct CriticalBuffAttributes {
    float CriticalChance = 0.0f;
    float PowerMultiplier = 1.0f;
    SkillAttribute Skill() const;
};

// The skills of a player's string. By default, none of them has an effect.
struct StringSkillsAttributes {
    std::vector<CounterStrokeAttributes> Counters;
    LongCatchAttributes LongCatch;
    QuickCatchAttributes QuickCatch;
    StaminaBuffAttributes StaminaBuff;
    CriticalBuffAttributes CriticalBuff;

    std::vector<SkillAttribute> Attributes() const;
};

}  // namespace Metagame
