#pragma once

#include "court/modes/practice/PracticeWorld.h"
#include "court/modes/practice/drills/GroundTargetManager.h"

// What the kinds of practice begin and end alike.

namespace Gameplay {

// Counts the player's points and misses, from none.
GameEntity& CreatePracticeEntity(GameContext& game);
// The same, with points to reach and a clock.
GameEntity& CreatePracticeEntity(GameContext& game, int32_t scoreTarget);

void CreateGroundTargets(const PracticeWorld& world, const GroundTargetManager::Targets& targets);
// It is still seen until the end of the frame.
void DestroyGroundTargetVisual(const GameEntity& target);

// Shows what there is to reach. The texts keep their place for the number.
void SetUpGoalPanel(const UIGameplayTutorialProgressVisualComponent& panel, const Marrowvale::Localization& texts,
                    int32_t goal, const char* singleKey, const char* multiKey);
void SetUpGoalPanels(const PracticeWorld& world, int32_t goal, const char* singleKey, const char* multiKey);

// How the hand on a page leans, in degrees to the right, that shows how to send a ball from there to the middle of the
// far half.
float LeanOfFlick(const PracticeWorld& world, Platform::Vector3 strokePoint);

// Takes targets, commands of the machine and scores away, but for scores of the other kind.
void CleanUpDrill(GameContext& game, Ecs::ComponentMatcher<GameEntity> spared);

}  // namespace Gameplay
