#include "court/modes/practice/hints/HintRequestSystems.h"

#include "court/hud/messages/ShortLivedMessageSystems.h"
#include "court/modes/practice/rounds/FlightMoments.h"
#include "court/presentation/targets/PracticeUtil.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/practice.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/strokes/StrokeHintUtil.h"

namespace Gameplay {

ECSPracticeShortLivedMessageRequestSystems::ECSPracticeShortLivedMessageRequestSystems(const PracticeWorld& world) {
    Add<ECSPracticeSwipeFasterShortLivedMessageRequestSystem>(world);
    Add<ECSPracticeBallOutShortLivedMessageRequestSystem>(world);
    Add<ECSPracticeBallGroundTargetMissShortLivedMessageRequestSystem>(world);
}

void RequestHint(const PracticeWorld& world, const char* key, int32_t ticks) {
    RequestShortLivedMessage(world.contexts.game(), world.texts.GetLocalizedString(key), ticks);
}

ECSPracticeSwipeFasterShortLivedMessageRequestSystem::ECSPracticeSwipeFasterShortLivedMessageRequestSystem(
    const PracticeWorld& world)
    : ReactiveSystem(world.contexts.game().GetGroup(GameMatcher::ECSSavedStrokeInput)),
      world(world),
      scores(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPracticeScore, GameMatcher::ECSPracticeScoreOnStrongStroke))),
      strokes(world.contexts.game().GetGroup(GameMatcher::ECSPracticeStroke)),
      swipers(world.contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSSwipeTime))) {}

void ECSPracticeSwipeFasterShortLivedMessageRequestSystem::Execute(const Entities& saved) {
    constexpr int32_t Ticks = 10;
    const GameEntity* stroke = strokes.GetSingleEntity();
    if (!stroke || scores.Empty() || swipers.Empty()) return;
    const float speed = stroke->eCSPracticeStroke().NormalizedSpeed;
    if (PracticeUtil::GetStrokeStrength(speed) != PracticeUtil::StrokeStrength::Weak) return;
    for (size_t i = 0; i < saved.size(); ++i) RequestHint(world, "gameplay_hint_swipe_time_faster", Ticks);
}

ECSPracticeBallOutShortLivedMessageRequestSystem::ECSPracticeBallOutShortLivedMessageRequestSystem(
    const PracticeWorld& world)
    : world(world),
      scores(Needs(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPracticeScore)
              .AnyOf(GameMatcher::ECSPracticeScoreOnTargetHit, GameMatcher::ECSPracticeScoreOnStrongStroke)))),
      ballsGoingOut(
          Needs(world.contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState)
                                                   .NoneOf(GameMatcher::ECSLandInbounds)))) {}

void ECSPracticeBallOutShortLivedMessageRequestSystem::Execute() {
    for (const GameEntity* ball : ballsGoingOut) {
        if (!IsSeenToGoOut(*ball, world.contexts.game())) continue;
        for (const GameStateEntity* area :
             world.contexts.gameState().GetEntitiesWithECSInboundsArea(ball->eCSOwner().Id)) {
            const StrokeHint hint = StrokeHintUtil::GetHint(ball->eCSFlightState().Trajectory(), area->eCSRect().Value);
            RequestHint(world, StrokeHintUtil::GetHintMessageKey(hint), 1);
        }
    }
}

ECSPracticeBallGroundTargetMissShortLivedMessageRequestSystem::
    ECSPracticeBallGroundTargetMissShortLivedMessageRequestSystem(const PracticeWorld& world)
    : world(world),
      scores(Needs(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPracticeScore, GameMatcher::ECSPracticeScoreOnTargetHit)))),
      hits(Needs(world.contexts.game().GetGroup(GameMatcher::ECSTargetHitEvent))),
      targets(world.contexts.game().GetGroup(GameMatcher::ECSGroundTargetVisual)) {}

void ECSPracticeBallGroundTargetMissShortLivedMessageRequestSystem::Execute() {
    const IGroundTarget* wanted = GetScoreTypeGroundTarget();
    if (!wanted) return;
    for (const GameEntity* target : hits) {
        const ECSTargetHitEventComponent& hit = target->eCSTargetHitEvent();
        if (hit.TargetType != GroundTargetType::Trigger) continue;
        const StrokeHint hint = StrokeHintUtil::GetHint(hit.HitPosition, wanted->GetPosition());
        RequestHint(world, StrokeHintUtil::GetHintMessageKey(hint), 1);
    }
}

const IGroundTarget* ECSPracticeBallGroundTargetMissShortLivedMessageRequestSystem::GetScoreTypeGroundTarget() const {
    for (const GameEntity* target : targets) {
        const auto& visual = target->eCSGroundTargetVisual().Visual;
        if (visual && visual->GetTargetType() == GroundTargetType::Score) return visual.Get();
    }
    return nullptr;
}

}  // namespace Gameplay
