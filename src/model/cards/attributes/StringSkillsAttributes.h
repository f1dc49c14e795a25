#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "ecs/components/StrokeType.h"
#include "model/cards/attributes/AttributeIdentifierType.h"

namespace Metagame {

// A skill as the item screens show it.
struct SkillAttribute {
    AttributeIdentifierType IdentifierType;
    float Value;
    bool Displayable;  // a neutral skill is not shown
};

// Makes the answers to some of the opponent's strokes more precise.
struct CounterStrokeAttributes {
    int32_t Mask = 0;  // StrokeType flags that the opponent's stroke must all have
    float ErrorRadiusMultiplier = 0.0f;

    bool HasCounterAgainstStroke(Gameplay::StrokeType type) const;
    SkillAttribute Skill() const;
};

// Lets a player run faster to balls that he could not reach. Every use moves on to the next boost.
class LongCatchAttributes {
public:
    LongCatchAttributes() = default;
    explicit LongCatchAttributes(std::vector<float> maxSpeedBoosts);

    // What the run under way needs of the boost.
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

// Lets a player swing at balls that come too quickly. Every use moves on to the next multiplier.
class QuickCatchAttributes {
public:
    QuickCatchAttributes() = default;
    explicit QuickCatchAttributes(std::vector<float> unableToSwingMultipliers);

    // What is left of the time that the player needs before he can swing.
    float GetUnableToSwingMultiplier() const { return unableToSwingMultipliers[used]; }
    bool HasEffect(float handicapTime) const { return handicapTime < 0.0f && GetUnableToSwingMultiplier() < 1.0f; }
    // How much of the help a stroke took, 0 to 1.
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

// A chance of more power for a tired player.
struct CriticalBuffAttributes {
    float CriticalChance = 0.0f;
    float PowerMultiplier = 1.0f;
    SkillAttribute Skill() const;
};

// The special effects of a player's string; without one they are all neutral.
struct StringSkillsAttributes {
    std::vector<CounterStrokeAttributes> Counters;
    LongCatchAttributes LongCatch;
    QuickCatchAttributes QuickCatch;
    StaminaBuffAttributes StaminaBuff;
    CriticalBuffAttributes CriticalBuff;

    std::vector<SkillAttribute> Attributes() const;
};

}  // namespace Metagame
