/*
 * Sets up and clears away the entities of an exercise, and offers helpers for its goal panel and
 * swipe hint. Nothing here remembers what it created: CleanUpDrill finds the entities again by
 * their components. An entity that should disappear with the exercise therefore needs one of the
 * components that CleanUpDrill looks for.
 */
#include "court/modes/practice/Lesson.h"

#include "court/hud/practice/UIGameplayTutorialProgressView.h"
#include "court/presentation/cameras/ICamera.h"
#include "court/presentation/targets/PracticeUtil.h"
#include "court/presentation/touch/SwipeController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/practice.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

GameEntity& CreatePracticeEntity(GameContext& game) {
    GameEntity& practice = *game.CreateEntity();
    // The parentheses create LevelCount zeros, one counter for each level. Braces would create a
    // vector with LevelCount as its single element.
    practice.AddECSPracticeScore({.CountByLevels = std::vector<int32_t>(PracticeUtil::LevelCount)});
    practice.AddECSPracticeNoStrokeStreak(0);
    practice.AddECSPracticeTargetMissStreak(0);
    return practice;
}

GameEntity& CreatePracticeEntity(GameContext& game, int32_t scoreTarget) {
    GameEntity& practice = CreatePracticeEntity(game);
    practice.AddECSClock(0);
    practice.AddECSPracticeScoreTarget(scoreTarget);
    return practice;
}

void CreateGroundTargets(const PracticeWorld& world, const GroundTargetManager::Targets& targets) {
    for (const GroundTargetParams& target : targets) {
        world.contexts.game().CreateEntity()->AddECSGroundTargetVisual(world.createTarget(target));
    }
}

// Leaves the entity itself alive, so the caller has to destroy it. A target without a visual is
// skipped.
void DestroyGroundTargetVisual(const GameEntity& target) {
    if (const auto& visual = target.eCSGroundTargetVisual().Visual) visual->Destroy();
}

void SetUpGoalPanel(const UIGameplayTutorialProgressVisualComponent& panel, const Marrowvale::Localization& texts,
                    int32_t goal, const char* singleKey, const char* multiKey) {
    // Passes "{0}" as the argument for itself, so the placeholder survives the translation and the
    // panel can fill in the goal later.
    const auto text = [&texts](const char* key) { return texts.GetLocalizedString(key, {"{0}"}); };
    panel.Instance->GoalSetup(goal, text(singleKey), text(multiKey));
}

void SetUpGoalPanels(const PracticeWorld& world, int32_t goal, const char* singleKey, const char* multiKey) {
    for (const GameEntity* panel : world.contexts.game().GetGroup(GameMatcher::UIGameplayTutorialProgressVisual)) {
        SetUpGoalPanel(panel->uIGameplayTutorialProgressVisual(), world.texts, goal, singleKey, multiKey);
    }
}

float LeanOfFlick(const PracticeWorld& world, Platform::Vector3 strokePoint) {
    for (const GameEntity* camera : world.contexts.game().GetGroup(GameMatcher::ECSGameplayCamera)) {
        // Returns in the first iteration, so the first camera in the group decides. Without a
        // camera the result is 0, which is straight up.
        return SwipeController::LeanOfFlick(camera->eCSGameplayCamera().Camera(), strokePoint);
    }
    return 0.0f;
}

void CleanUpDrill(GameContext& game, Ecs::ComponentMatcher<GameEntity> spared) {
    // One of the three components is enough to match, but an entity that also matches `spared` is
    // kept whole, including its visual.
    const auto& drill = game.GetGroup(Ecs::Matcher<GameEntity>()
                                          .AnyOf(GameMatcher::ECSGroundTargetVisual, GameMatcher::ECSBallMachineCommand,
                                                 GameMatcher::ECSPracticeScore)
                                          .NoneOf(spared));
    for (GameEntity* entity : drill) {
        // The visual has to go first, because it's reached through the entity's component.
        if (entity->hasECSGroundTargetVisual()) DestroyGroundTargetVisual(*entity);
        entity->Destroy();
    }
}

}  // namespace Gameplay
