#include "court/modes/practice/targets/ECSTargetHitEventAnimationSystem.h"

#include "court/presentation/targets/PracticeUtil.h"
#include "court/presentation/targets/TargetHitVisualController.h"
#include "ecs/components/SoundRequests.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/practice.h"

namespace Gameplay {

ECSTargetHitEventAnimationSystem::ECSTargetHitEventAnimationSystem(const PracticeWorld& world)
    : world(world),
      hits(Needs(world.contexts.game().GetGroup(GameMatcher::ECSTargetHitEvent))),
      visuals(world.contexts.game().GetGroup(GameMatcher::ECSTargetHitVisual)),
      scores(
          world.contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSClockable, GameMatcher::ECSPracticeScore))),
      strokes(world.contexts.game().GetGroup(GameMatcher::ECSPracticeStroke)) {}

void ECSTargetHitEventAnimationSystem::Execute() {
    const GameEntity* stroke = strokes.GetSingleEntity();
    const bool isStrong = stroke && PracticeUtil::IsStrongShot(
                                        PracticeUtil::GetStrokeStrength(stroke->eCSPracticeStroke().NormalizedSpeed));
    for (const GameEntity* target : hits) {
        const ECSTargetHitEventComponent& hit = target->eCSTargetHitEvent();
        if (hit.TargetType == GroundTargetType::Trigger) continue;
        for (const GameEntity* score : scores) {
            for (const GameEntity* visual : visuals) {
                if (score->isECSPracticeScoreOnTargetHit()) ShowPoints(hit, *visual);
                if (score->isECSPracticeScoreOnStrongStroke() && isStrong &&
                    visual->isECSPracticeNoPointsPerInputMultiplier()) {
                    ShowStrongStrokes(hit, *visual, score->eCSPracticeScore().Score);
                }
            }
        }
    }
}

void ECSTargetHitEventAnimationSystem::ShowPoints(const ECSTargetHitEventComponent& hit,
                                                  const GameEntity& visual) const {
    if (hit.TargetType == GroundTargetType::Out) return ShowOut(hit, visual);
    TargetHitVisualController& words = *visual.eCSTargetHitVisual().Visual;
    if (visual.isECSPracticeNoPointsPerInputMultiplier()) {
        words.PlayHitAnimationScoreOnly(hit.HitPosition, hit.BasePoints);
    } else {
        words.PlayHitAnimation(hit.HitPosition, hit.BasePoints, PracticeUtil::GetPointsMultiplier(hit.StrokeStrength),
                               world.texts.GetLocalizedString(hit.GetPointsMessage()),
                               PracticeUtil::GetPointsMessageColor(hit.BasePoints));
    }
    CreatePlaySoundHitRequestEntity(visual);
}

void ECSTargetHitEventAnimationSystem::ShowStrongStrokes(const ECSTargetHitEventComponent& hit,
                                                         const GameEntity& visual, int32_t score) const {
    if (hit.TargetType == GroundTargetType::Out) return ShowOut(hit, visual);
    const char* key =
        score > 1 ? "tutorial_progress_strong_shot_label_multi" : "tutorial_progress_strong_shot_label_single";
    if (hit.BasePoints != 0) {
        visual.eCSTargetHitVisual().Visual->PlayStrokeSpeedTextOnly(
            hit.HitPosition, world.texts.GetLocalizedString(key, {std::to_string(score)}));
    }
    CreatePlaySoundHitRequestEntity(visual);
}

void ECSTargetHitEventAnimationSystem::ShowOut(const ECSTargetHitEventComponent& hit, const GameEntity& visual) const {
    constexpr float FontSize = 32.0f;
    visual.eCSTargetHitVisual().Visual->PlayHitAnimationText(
        hit.HitPosition, world.texts.GetLocalizedString("referee_message_out"), FontSize);
}

void ECSTargetHitEventAnimationSystem::CreatePlaySoundHitRequestEntity(const GameEntity& visual) const {
    GameEntity* request = world.contexts.game().CreateEntity();
    request->AddECSSoundRequest(Audio::AudioEventType::PracticeTargetHit,
                                &visual.eCSTargetHitVisual().Visual->Object());
    request->setECSLateDestroy(true);
}

}  // namespace Gameplay
