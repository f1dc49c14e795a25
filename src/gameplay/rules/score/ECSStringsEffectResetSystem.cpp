#include "gameplay/rules/score/ECSStringsEffectResetSystem.h"

#include "ecs/generated/components/movement.h"
#include "model/cards/attributes/GameplayAttributes.h"

namespace Gameplay {

ECSStringsEffectResetSystem::ECSStringsEffectResetSystem(GameContext& game, GameStateContext& gameState)
    : players(game.GetGroup(GameMatcher::ECSPlayer)),
      startedRallies(Needs(gameState.GetGroup(GameStateMatcher::ECSStartRally))) {}

void ECSStringsEffectResetSystem::Execute() {
    if (startedRallies.Empty()) return;
    for (GameEntity* player : players) {
        Metagame::StringSkillsAttributes& skills = player->eCSGameplayAttributes().CharacterAttributes->StringSkills();
        skills.LongCatch.ResetUsage();
        skills.QuickCatch.ResetUsage();
    }
}

}  // namespace Gameplay
