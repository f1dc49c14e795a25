#include "court/modes/practice/hints/SwipeHelperSystems.h"

#include "court/modes/practice/hints/HintRequestSystems.h"
#include "court/modes/practice/hints/NoStrokeStreakSystems.h"
#include "court/modes/practice/rounds/FlightMoments.h"
#include "court/presentation/cameras/ICamera.h"
#include "court/presentation/characters/CharacterVisual.h"
#include "court/presentation/targets/PracticeUtil.h"
#include "court/presentation/touch/SwipeController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/practice.h"
#include "flight/FixedStep.h"
#include "stage/rendering/Camera.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

int32_t ToTicks(float seconds) { return Platform::Mathf::RoundToInt(seconds / FixedStep::Seconds()); }

const Ecs::Group<GameStateEntity>& EndOfMatch(GameStateContext& gameState) {
    return gameState.GetGroup(
        GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState, GameStateMatcher::ECSEndGame));
}
const Ecs::Group<GameEntity>& StrongStrokeScores(GameContext& game) {
    return game.GetGroup(
        GameMatcher::AllOf(GameMatcher::ECSPracticeScore, GameMatcher::ECSPracticeScoreOnStrongStroke));
}

}  // namespace

ECSPracticeNoStreakSystems::ECSPracticeNoStreakSystems(const PracticeWorld& world)
    : Feature("Practice No Stroke Streak") {
    Contexts& contexts = world.contexts;
    Add<ECSPracticeNoStrokeSystem>(contexts.game(), contexts.timeout());
    Add<ECSPracticeNoStrokeCountSystem>(contexts.game(), contexts.timeout());
    Add<ECSPracticeNoStrokeResetSystem>(contexts.game(), contexts.input());
    Add<ECSPracticeTargetMissCountSystem>(contexts.game());
    Add<ECSPracticeTargetMissResetSystem>(contexts.game());
    Add<ECSPracticeSwipeHelperTriggerSystem>(contexts);
    Add<ECSPracticeSwipeHelperPresentSystem>(world);
}

ECSPracticeSwipeHelperTriggerSystem::ECSPracticeSwipeHelperTriggerSystem(Contexts& contexts)
    : game(contexts.game()),
      delay(ToTicks(0.6f)),
      ended(EndOfMatch(contexts.gameState())),
      scores(contexts.game().GetGroup(GameMatcher::ECSPracticeScore)),
      noStrokeStreaks(contexts.game().GetGroup(GameMatcher::ECSPracticeNoStrokeStreak)),
      targetMissStreaks(contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPracticeTargetMissStreak, GameMatcher::ECSPracticeScoreOnTargetHit))),
      requests(contexts.timeout().GetGroup(
          TimeoutMatcher::AllOf(TimeoutMatcher::ECSBallMachineRequest, TimeoutMatcher::ECSFixedTimer)
              .NoneOf(TimeoutMatcher::ECSPaused))),
      landings(contexts.game().GetGroup(
          Ecs::Matcher<GameEntity>().AnyOf(GameMatcher::ECSTargetHitEvent, GameMatcher::ECSTargetMissEvent))),
      aims(contexts.game().GetGroup(GameMatcher::ECSAim)),
      ballsGoingOut(contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState).NoneOf(GameMatcher::ECSLandInbounds))),
      idleHelpers(contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSSwipeToServeVisual)
              .NoneOf(GameMatcher::ECSExpired, GameMatcher::ECSFixedTimer, GameMatcher::ECSPaused))) {}

void ECSPracticeSwipeHelperTriggerSystem::Execute() {
    if (!ended.Empty()) return;
    TriggerOnNoScoreGroup();
    TriggerOnBallOut();
    TriggerOnNotStrongSwipe();
    TriggerSwipeHelperOnNoStrokeStreak();
    TriggerSwipeHelperOnTargetMissStreak();
}

void ECSPracticeSwipeHelperTriggerSystem::StartHelper() const {
    for (GameEntity* helper : idleHelpers) helper->AddECSFixedTimer(delay);
}

void ECSPracticeSwipeHelperTriggerSystem::TriggerOnNoScoreGroup() const {
    for (const GameEntity* score : scores) {
        if (score->eCSPracticeScore().Score != 0) continue;
        for (const TimeoutEntity* request : requests) {
            if (request->eCSFixedTimer().Ticks == 1) StartHelper();
        }
    }
}

void ECSPracticeSwipeHelperTriggerSystem::TriggerOnBallOut() {
    for (const GameEntity* ball : ballsGoingOut) hasGoneOut |= IsSeenToGoOut(*ball, game);
    if (!hasGoneOut) return;
    for (const TimeoutEntity* request : requests) {
        if (request->eCSFixedTimer().Ticks != 1) continue;
        StartHelper();
        hasGoneOut = false;
    }
}

void ECSPracticeSwipeHelperTriggerSystem::TriggerOnNotStrongSwipe() const {
    if (landings.Empty()) return;
    for (const GameEntity* score : scores) {
        if (!score->isECSPracticeScoreOnStrongStroke()) continue;
        for (const GameEntity* aim : aims) {
            if (!PracticeUtil::IsStrongShot(PracticeUtil::GetStrokeStrength(aim->eCSAim().NormalizedSpeed)))
                StartHelper();
        }
    }
}

void ECSPracticeSwipeHelperTriggerSystem::TriggerSwipeHelperOnNoStrokeStreak() const {
    constexpr int32_t Threshold = 2;
    for (GameEntity* score : noStrokeStreaks) {
        int32_t& streak = score->eCSPracticeNoStrokeStreak().Streak;
        if (streak < Threshold) continue;
        streak = Threshold - 1;
        StartHelper();
    }
}

void ECSPracticeSwipeHelperTriggerSystem::TriggerSwipeHelperOnTargetMissStreak() const {
    constexpr int32_t Threshold = 3;
    for (GameEntity* score : targetMissStreaks) {
        int32_t& streak = score->eCSPracticeTargetMissStreak().Streak;
        if (streak < Threshold) continue;
        streak = Threshold - 1;
        if (!idleHelpers.Empty()) ForceNoStrokeImminence();
        StartHelper();
    }
}

void ECSPracticeSwipeHelperTriggerSystem::ForceNoStrokeImminence() const {
    for (GameEntity* score : noStrokeStreaks) score->eCSPracticeNoStrokeStreak().Streak = 1;
}

ECSPracticeSwipeHelperPresentSystem::ECSPracticeSwipeHelperPresentSystem(const PracticeWorld& world)
    : world(world),
      ended(EndOfMatch(world.contexts.gameState())),
      comingBalls(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSStrokeContact))),
      startedHelpers(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSSwipeToServeVisual, GameMatcher::ECSExpired))),
      visibleHelpers(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSSwipeToServeVisual, GameMatcher::ECSVisible))),
      strongStrokeScores(StrongStrokeScores(world.contexts.game())),
      swipers(world.contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSSwipeTime))),
      learners(world.contexts.game().GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSLocalPlayer, GameMatcher::ECSCharacterVisual))),
      cameras(world.contexts.game().GetGroup(GameMatcher::ECSGameplayCamera)),
      taps(world.contexts.game().GetGroup(GameMatcher::ECSSavedMoveInput)),
      targets(world.contexts.game().GetGroup(GameMatcher::ECSGroundTargetVisual)),
      noStrokeStreaks(world.contexts.game().GetGroup(GameMatcher::ECSPracticeNoStrokeStreak)),
      strokes(world.contexts.input().GetGroup(InputMatcher::ECSStrokeInput)) {}

void ECSPracticeSwipeHelperPresentSystem::Execute() {
    hasStruck |= !strokes.Empty();
    Show();
    isWaitingForBounce = isWaitingForBounce && IsBeforeBounce();
    SetTransform();
    Hide();
    ShowTaps();
}

void ECSPracticeSwipeHelperPresentSystem::Show() {
    constexpr float AnimationSeconds = 0.833f;
    if (comingBalls.Empty() || !ended.Empty()) return;
    for (GameEntity* helper : startedHelpers) {
        ECSSwipeToServeVisualComponent& visual = helper->eCSSwipeToServeVisual();
        SetPositionAndRotation(visual.Visual->Object().transform);
        ShowFlick(*visual.Visual);
        if (ShouldChangeSwipeHelperColor()) visual.Visual->SetColorToStrongShot();
        visual.TicksRemaining =
            Platform::Mathf::RoundToInt(static_cast<float>(ToTicks(AnimationSeconds)) / GetAnimatorSpeedMultiplier());
        visual.Visual->Object().SetActive(true);
        // Without a score for strong strokes, the animation runs at a lower speed, so it needs a quicker flick.
        if (strongStrokeScores.Empty()) visual.Visual->StartQuickFlick();
        helper->setECSVisible(true);
        helper->setECSExpired(false);
        isWaitingForBounce = true;
        HandleClicks();
    }
}

void ECSPracticeSwipeHelperPresentSystem::SetTransform() const {
    const float speed = isWaitingForBounce ? 0.0f : GetAnimatorSpeedMultiplier();
    for (const GameEntity* helper : visibleHelpers) {
        SwipeController& hand = *helper->eCSSwipeToServeVisual().Visual;
        SetPositionAndRotation(hand.Object().transform);
        ShowFlick(hand);
        hand.SetAnimationSpeed(speed);
    }
}

bool ECSPracticeSwipeHelperPresentSystem::IsBeforeBounce() const {
    for (const GameEntity* ball : comingBalls) {
        const float bounce = ball->eCSFlightState().Trajectory().TimeTillNthBounce(1);
        const bool isVolley = ball->eCSStrokeContact().TicksFromInitialPosition < ToTicks(bounce);
        if (!isVolley && ball->eCSBall().ParametricTime < bounce) return true;
    }
    return false;
}

void ECSPracticeSwipeHelperPresentSystem::Hide() const {
    if (isWaitingForBounce) return;
    for (GameEntity* helper : visibleHelpers) {
        ECSSwipeToServeVisualComponent& visual = helper->eCSSwipeToServeVisual();
        if (--visual.TicksRemaining >= 1) continue;
        visual.TicksRemaining = 0;
        visual.Visual->Object().SetActive(false);
        helper->setECSVisible(false);
    }
}

void ECSPracticeSwipeHelperPresentSystem::ShowTaps() {
    hasShownSwipe |= !visibleHelpers.Empty();
    for (const GameEntity* target : targets) {
        if (const auto& visual = target->eCSGroundTargetVisual().Visual)
            visual->ShowTap(hasShownSwipe && visibleHelpers.Empty());
    }
}

Vector3 ECSPracticeSwipeHelperPresentSystem::GetAverageAnchorPosition(const GameEntity& ball) {
    const Vector3 middle =
        (ball.eCSFlightState().Trajectory().BouncePosition(1) + ball.eCSStrokeContact().StrokePoint) * 0.5f;
    return {middle.x, 0.0f, middle.z};
}

void ECSPracticeSwipeHelperPresentSystem::SetPositionAndRotation(Platform::Transform& helper) const {
    for (const GameEntity* ball : comingBalls) {
        for (const GameEntity* camera : cameras) {
            const Vector3 forward = camera->eCSGameplayCamera().Camera().Object().transform.Forward();
            helper.SetPosition(GetAverageAnchorPosition(*ball));
            helper.SetRotation(Platform::Quaternion::LookRotation({forward.x, 0.0f, forward.z}));
        }
    }
}

void ECSPracticeSwipeHelperPresentSystem::ShowFlick(SwipeController& hand) const {
    for (const GameEntity* learner : learners) {
        for (const GameEntity* ball : comingBalls)
            hand.ShowFlick(learner->eCSCharacterVisual().Visual->Object(), ball->eCSStrokeContact().StrokePoint);
    }
}

bool ECSPracticeSwipeHelperPresentSystem::ShouldChangeSwipeHelperColor() const { return !strongStrokeScores.Empty(); }

float ECSPracticeSwipeHelperPresentSystem::GetAnimatorSpeedMultiplier() const {
    return strongStrokeScores.Empty() || swipers.Empty() ? 0.45f : 0.8f;
}

void ECSPracticeSwipeHelperPresentSystem::HandleClicks() const {
    constexpr int32_t Ticks = 10;
    bool letsBallsPass = false;
    for (const GameEntity* score : noStrokeStreaks) letsBallsPass |= score->eCSPracticeNoStrokeStreak().Streak > 0;
    if (!taps.Empty() || (letsBallsPass && !hasStruck)) RequestHint(world, "swipe_to_hit_the_ball", Ticks);
}

}  // namespace Gameplay
