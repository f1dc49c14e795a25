#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "ecs/components/StrokeType.h"
#include "model/cards/attributes/AttributeIdentifierType.h"

namespace Metagame {

// A skill of a racket string, as players see it on the screens.
struct SkillAttribute {
    AttributeIdentifierType IdentifierType;
    float Value;
    bool Displayable;  // false if the skill has no effect
};

// A skill of a racket string that makes the player's stroke more accurate after certain strokes of the opponent.
struct CounterStrokeAttributes {
    int32_t Mask = 0;  // a combination of StrokeType flags; the opponent's stroke must have all of them
    float ErrorRadiusMultiplier = 0.0f;

    bool HasCounterAgainstStroke(Gameplay::StrokeType type) const;
    SkillAttribute Skill() const;
};

// A skill of a racket string that lets the player run faster to reach a ball that would be too far away. Each use
// switches to the next boost in the list.
class LongCatchAttributes {
public:
    LongCatchAttributes() = default;
    explicit LongCatchAttributes(std::vector<float> maxSpeedBoosts);

    // The factor by which the player is currently running faster to reach the ball.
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

// A skill of a racket string that lets the player hit a ball that arrives too early. Each use switches to the next
// multiplier in the list.
class QuickCatchAttributes {
public:
    QuickCatchAttributes() = default;
    explicit QuickCatchAttributes(std::vector<float> unableToSwingMultipliers);

    // Returns the factor that shortens the time before the player is able to swing.
    float GetUnableToSwingMultiplier() const { return unableToSwingMultipliers[used]; }
    bool HasEffect(float handicapTime) const { return handicapTime < 0.0f && GetUnableToSwingMultiplier() < 1.0f; }
    // Returns how much help from this skill the player needed for a stroke, from 0 to 1.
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

// A skill of a racket string that randomly gives strokes more power. It has no effect if the player doesn't hit the
// ball well.
struct CriticalBuffAttributes {
    float CriticalChance = 0.0f;
    float PowerMultiplier = 1.0f;
    SkillAttribute Skill() const;
};

// All skills of a player's racket string. By default, none of them has an effect.
struct StringSkillsAttributes {
    std::vector<CounterStrokeAttributes> Counters;
    LongCatchAttributes LongCatch;
    QuickCatchAttributes QuickCatch;
    StaminaBuffAttributes StaminaBuff;
    CriticalBuffAttributes CriticalBuff;

    std::vector<SkillAttribute> Attributes() const;
};

}  // namespace Metagame
