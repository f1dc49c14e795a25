#include "court/presentation/characters/animation/ECSCharacterIKSystem.h"

#include "court/presentation/characters/CharacterVisual.h"
#include "court/presentation/characters/rig/CharacterDominantHandIK.h"
#include "court/presentation/characters/rig/CharacterNonDominantHandIK.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"

namespace Gameplay {

ECSCharacterIKSystem::ECSCharacterIKSystem(GameContext& game, GameStateContext& gameState)
    : characters(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSCharacterIK))),
      striking(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSCharacterIK,
                                                GameMatcher::ECSStrokeContact, GameMatcher::ECSStroking))),
      ended(gameState.GetGroup(
          GameStateMatcher::AnyOf(GameStateMatcher::ECSEndGame, GameStateMatcher::ECSPracticeEnded))) {}

void ECSCharacterIKSystem::Execute() {
    for (const GameEntity* player : characters) {
        const CharacterVisual& visual = *player->eCSCharacterVisual().Visual;
        const ECSCharacterIKComponent& hands = player->eCSCharacterIK();
        if (hands.NonDominantHand) hands.NonDominantHand->SetIKWeight(visual.GetNonDominantHandIKWeight());
        if (hands.DominantHand) hands.DominantHand->SetIKWeight(visual.GetDominantHandIKWeight());
    }
    for (const GameEntity* player : striking) {
        const auto& hand = player->eCSCharacterIK().DominantHand;
        if (hand) hand->SetTargetPosition(player->eCSStrokeContact().StrokePoint);
    }
    if (ended.Empty()) return;
    for (GameEntity* player : characters) {
        const ECSCharacterIKComponent& hands = player->eCSCharacterIK();
        if (hands.NonDominantHand) hands.NonDominantHand->DestroySelf();
        if (hands.DominantHand) hands.DominantHand->DestroySelf();
        player->RemoveECSCharacterIK();
    }
}

}  // namespace Gameplay
