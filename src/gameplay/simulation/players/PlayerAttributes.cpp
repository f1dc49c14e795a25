#include "gameplay/simulation/players/PlayerAttributes.h"

#include "ecs/generated/GameContext.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"

namespace Gameplay {

float ECSGameplayAttributesComponent::MaxShotSpeed() const { return CharacterAttributes->MaxShotSpeed(); }
float ECSGameplayAttributesComponent::CharacterSpeed() const { return CharacterAttributes->CharacterSpeed(); }
float ECSGameplayAttributesComponent::ResponseTime() const { return CharacterAttributes->ResponseTime(); }
float ECSGameplayAttributesComponent::Reach() const { return CharacterAttributes->Reach(); }
float ECSGameplayAttributesComponent::Height() const { return CharacterAttributes->Height(); }
bool ECSGameplayAttributesComponent::LeftHanded() const { return CharacterAttributes->LeftHanded(); }

void ApplyAttributes(GameEntity& player, Metagame::GameplayAttributes& attributes) {
    player.ReplaceECSGameplayAttributes(&attributes);
    player.ReplaceECSSpeed(attributes.CharacterSpeed());
    player.ReplaceECSStaminaSpeed(attributes.CharacterSpeed());
    player.ReplaceECSScoreByBallHeightWeight({.Relative = 1.0f});
    player.ReplaceECSScoreHandicapParameters(attributes.MaxPenalizedHandicapTime(),
                                             attributes.MaxScoreHandicapScorePenalty());
}

void ApplyStringSkillsAttributes(GameEntity& player, const Metagame::GameplayAttributes& attributes,
                                 int32_t matchSeed) {
    const Metagame::StringSkillsAttributes& skills = attributes.StringSkills();
    const float stamina = attributes.Stamina() * skills.StaminaBuff.StaminaMultiplier;
    player.ReplaceECSStamina(stamina, stamina, stamina);
    player.ReplaceECSStaminaBuff(skills.StaminaBuff.StaminaMultiplier);
    // The seed decides which of the player's strokes randomly get extra power. Give each player a different seed, so
    // that they don't always get extra power in the same strokes.
    player.ReplaceECSConsumableCriticalLowStamina(skills.CriticalBuff.PowerMultiplier,
                                                  skills.CriticalBuff.CriticalChance,
                                                  matchSeed / (player.eCSPlayer().Id + 1));
    player.ReplaceECSRandomCount(0);
}

}  // namespace Gameplay
