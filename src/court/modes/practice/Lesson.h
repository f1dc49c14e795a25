#pragma once

#include "court/modes/practice/PracticeWorld.h"
#include "court/modes/practice/drills/GroundTargetManager.h"

// Functions to start and end an exercise, shared by all kinds of practice.

namespace Gameplay {

// Creates the entity that counts the player's points and misses.
GameEntity& CreatePracticeEntity(GameContext& game);
// Creates the entity that counts the player's points and misses. The entity also has a clock, and the score that the
// player has to reach.
GameEntity& CreatePracticeEntity(GameContext& game, int32_t scoreTarget);

void CreateGroundTargets(const PracticeWorld& world, const GroundTargetManager::Targets& targets);
// Removes a target from the court. The target stays visible until the end of the frame.
void DestroyGroundTargetVisual(const GameEntity& target);

// Shows the goal of an exercise on the panel. multiKey is the translation key of the text, in which the panel replaces
// the placeholder with the goal. The panel ignores the text of singleKey.
void SetUpGoalPanel(const UIGameplayTutorialProgressVisualComponent& panel, const Marrowvale::Localization& texts,
                    int32_t goal, const char* singleKey, const char* multiKey);
void SetUpGoalPanels(const PracticeWorld& world, int32_t goal, const char* singleKey, const char* multiKey);

// Returns in which direction the player has to swipe, so that the ball flies from strokePoint to the middle of the
// opponent's half. The result is an angle on the screen, in degrees clockwise from straight up.
float LeanOfFlick(const PracticeWorld& world, Platform::Vector3 strokePoint);

// Cleans up after an exercise: destroys the targets, the ball machine's commands and the scores, except for entities
// that match `spared`.
void CleanUpDrill(GameContext& game, Ecs::ComponentMatcher<GameEntity> spared);

}  // namespace Gameplay
