#pragma once

#include "court/modes/practice/PracticeWorld.h"
#include "court/modes/practice/drills/GroundTargetManager.h"

// Functions to start and end an exercise, shared by all kinds of practice.

namespace Gameplay {

// Creates the entity that counts the player's points and misses.
GameEntity& CreatePracticeEntity(GameContext& game);
// Creates the same entity with a clock and a score that the player has to reach.
GameEntity& CreatePracticeEntity(GameContext& game, int32_t scoreTarget);

void CreateGroundTargets(const PracticeWorld& world, const GroundTargetManager::Targets& targets);
// Removes a target from the court. It stays visible until the end of the frame.
void DestroyGroundTargetVisual(const GameEntity& target);

// Shows the goal of an exercise. The panel inserts the number into the texts.
void SetUpGoalPanel(const UIGameplayTutorialProgressVisualComponent& panel, const Marrowvale::Localization& texts,
                    int32_t goal, const char* singleKey, const char* multiKey);
void SetUpGoalPanels(const PracticeWorld& world, int32_t goal, const char* singleKey, const char* multiKey);

// Returns the direction in which a hand must swipe to send a ball from strokePoint to the middle of the opponent's
// half, in degrees to the right of straight up.
float LeanOfFlick(const PracticeWorld& world, Platform::Vector3 strokePoint);

// Destroys the targets, the ball machine's commands and the scores, except for entities with the spared component.
void CleanUpDrill(GameContext& game, Ecs::ComponentMatcher<GameEntity> spared);

}  // namespace Gameplay
