/*
 * Presents what happens to each ball in a Bullseye match and keeps the match screen current.
 * Results arrive as feedback entities, which wait until their ball is due and are destroyed just
 * before they are shown. The two slow-motion systems work together through
 * ECSBullseyeSlowdownActive: one reverses its direction when the ball lands, and the other moves
 * the value along that direction and writes it to the game's time scale. The HUD system copies
 * score, message and balls left from the match entity to the views.
 */
#include "court/modes/bullseye/BullseyeFeedbackSystems.h"

#include <algorithm>

#include "court/hud/bullseye/UIBullseyeHUDView.h"
#include "court/presentation/arena/ScoreVisualController.h"
#include "court/presentation/ball/BallVisualController.h"
#include "court/presentation/cameras/BullseyeCamera.h"
#include "court/presentation/surroundings/BallMachineController.h"
#include "court/presentation/targets/bullseye/BullseyeTargetController.h"
#include "court/presentation/targets/bullseye/BullseyeTargetFeedbackController.h"
#include "court/presentation/targets/bullseye/BullseyeTargetMsgController.h"
#include "ecs/generated/components/bullseye.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/practice.h"

namespace Gameplay {

using Platform::Quaternion;
using Platform::Vector3;

namespace {

const Ecs::Group<GameEntity>& FlyingBalls(GameContext& game) {
    return game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState));
}
// A ball counts as landed from the moment its time on the trajectory reaches the first bounce, and
// stays landed afterwards.
bool HasLanded(const GameEntity& ball) {
    return ball.eCSBall().ParametricTime >= ball.eCSFlightState().Trajectory().TimeTillNthBounce(1);
}

}  // namespace

ECSBullseyeMachineAnim::ECSBullseyeMachineAnim(const Platform::Time& time, GameContext& game)
    : time(time), machines(Needs(game.GetGroup(GameMatcher::ECSBallMachineVisual))) {}

void ECSBullseyeMachineAnim::Execute() {
    constexpr float Speed = 2.0f;
    for (const GameEntity* machine : machines) {
        Platform::Transform& head = machine->eCSBallMachineVisual().HeadTransform().transform;
        // Turns by a fraction of the remaining angle, so the head slows down as it gets closer.
        // With a step of 0.02 s the fraction is 0.04. The cap matters for steps longer than 0.5 s,
        // where the product would exceed a full turn to the goal.
        head.SetRotation(Quaternion::Slerp(head.Rotation(), Quaternion::LookRotation(-Vector3::Forward),
                                           std::min(1.0f, Speed * static_cast<float>(time.deltaTime))));
    }
}

ECSBullseyeTargetHitFeedbackSystem::ECSBullseyeTargetHitFeedbackSystem(const Marrowvale::Localization& texts,
                                                                       Contexts& contexts)
    : texts(texts),
      targets(contexts.game()),
      // Don't require that a round is running: the last ball ends the round in the step in which it lands, and its
      // result must still be shown.
      matches(contexts.gameState().GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSBullseyeMatchSetup, GameStateMatcher::ECSNonFixedClock))),
      feedbacks(Needs(contexts.game().GetGroup(GameMatcher::ECSBullseyeHitResultFeedback))),
      balls(FlyingBalls(contexts.game())),
      slowMotions(contexts.game().GetGroup(GameMatcher::ECSBullseyeSlowdownActive)) {}

void ECSBullseyeTargetHitFeedbackSystem::Execute() {
    const GameStateEntity* match = matches.GetSingleEntity();
    // Feedback entities stay in place when this returns early, so they can still be shown in a
    // later step. The checks also protect the code below, which reads the first ball and needs at
    // least one target.
    if (!match || balls.Empty() || targets.Empty()) return;
    for (GameEntity* feedback : feedbacks) {
        // Copy the component, because its entity is destroyed before Show() reads the values.
        const ECSBullseyeHitResultFeedbackComponent hit = feedback->eCSBullseyeHitResultFeedback();
        // Normally the result waits for its time on the match clock. During slow motion, the
        // landing of the ball is enough. For example, with a hit time of 12.4 and a clock at 12.1,
        // the result waits at normal speed, but appears in slow motion if the ball is already
        // down.
        if (match->eCSNonFixedClock().Time < hit.Time && (slowMotions.Empty() || !HasLanded(**balls.begin()))) continue;
        feedback->Destroy();
        // A ball without a stroke uses up its feedback but shows nothing.
        if (hit.ResType != HitResulType::NoStroke) Show(hit);
    }
}

// Needs at least one target. The message appears through the target nearest to the landing point,
// even for a miss.
void ECSBullseyeTargetHitFeedbackSystem::Show(const ECSBullseyeHitResultFeedbackComponent& hit) const {
    constexpr float NearMiss = 0.75f;  // in metres
    const GameEntity& nearest = targets.Nearest(hit.Pos);
    BullseyeTargetMsgController& message = *nearest.eCSBullseyeTargetMsg().View;
    // A miss by 0.6 m or exactly 0.75 m shows the "almost" text, and one by 0.8 m the ordinary
    // miss text.
    if (hit.ResType == HitResulType::Miss) {
        return message.Setup(
            texts.GetLocalizedString(hit.MissDistance <= NearMiss ? "bullseye_message_almost" : "referee_message_miss"),
            hit.Pos, false);
    }
    // Any result other than a miss is shown as points here, for example "+10" for a score of 10.
    message.Setup("+" + std::to_string(hit.Score), hit.Pos, true);
    for (const GameEntity* target : targets) {
        BullseyeTargetController& view = *target->eCSBullseyeTargetView().View;
        // BullseyeTargets::Close() clears this flag, so a target that is closing no longer reacts,
        // even while its object is still active.
        const bool isLeaving = !target->isECSInGame();
        // All open targets react to the hit, and the argument tells each one whether it is the
        // nearest.
        if (view.Object().IsActive() && !isLeaving) view.Hit(target == &nearest);
    }
    // Converts the target type to an index that starts at 0 for TargetA. Only 0, 1 and 2 play the
    // effect, so this depends on the order of the enum's values.
    const int ring = static_cast<int>(hit.TargetType) - static_cast<int>(HitTargetType::TargetA);
    if (ring >= 0 && ring < 3)
        nearest.eCSBullseyeTargetFeedback().View->PlayHit(ring, nearest.eCSBullseyeTarget().RadiusC);
}

ECSBullseyeSlowdownEndSystem::ECSBullseyeSlowdownEndSystem(GameContext& game)
    : slowMotions(Needs(game.GetGroup(GameMatcher::ECSBullseyeSlowdownActive))), balls(FlyingBalls(game)) {}

void ECSBullseyeSlowdownEndSystem::Execute() {
    for (const GameEntity* entity : slowMotions) {
        float& direction = entity->eCSBullseyeSlowdownActive().CurrentDirection;
        // Only a negative direction is reversed. A change from -2 to 2 therefore happens once,
        // although the ball remains landed in the following steps.
        if (direction < 0.0f && !balls.Empty() && HasLanded(**balls.begin())) direction = -direction;
    }
}

ECSBullseyeSlowdownUpdateSystem::ECSBullseyeSlowdownUpdateSystem(const Platform::Time& time, GameContext& game)
    : time(time),
      game(game),
      slowMotions(game.GetGroup(GameMatcher::ECSBullseyeSlowdownActive)),
      balls(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSFlightState, GameMatcher::ECSBallVisual))),
      cameras(game.GetGroup(GameMatcher::ECSBullseyeCamera)) {}

void ECSBullseyeSlowdownUpdateSystem::Execute() {
    constexpr float Slowest = 0.2f;
    float& factor = game.eCSTimeScale().Factor;
    GameEntity* entity = slowMotions.GetSingleEntity();
    // Without slow motion, a ball or a camera, the time scale returns to 1. This system writes the
    // factor in each step, so a value set elsewhere doesn't last.
    if (!entity || balls.Empty() || cameras.Empty()) {
        factor = 1.0f;
        return;
    }
    (*cameras.begin())->eCSBullseyeCamera().Camera->PlaySlowUpdateTarget((*balls.begin())->eCSBallVisual().Position());
    ECSBullseyeSlowdownActiveComponent& slow = entity->eCSBullseyeSlowdownActive();
    slow.CurrentValue += slow.CurrentDirection * static_cast<float>(time.deltaTime);
    // Limit the value only on the way down. For example, 0.23 with direction -2 and a step of 0.02
    // s would become 0.19, and is raised to 0.2. It then stays there until the direction is
    // reversed.
    if (slow.CurrentDirection < 0.0f) slow.CurrentValue = std::max(slow.CurrentValue, Slowest);
    const bool isOver = slow.CurrentDirection > 0.0f && slow.CurrentValue >= slow.OriginalValue;
    // The last step usually goes past the original value, so use the original itself: 1.01 becomes
    // 1 if slow motion started from 1.
    factor = isOver ? slow.OriginalValue : slow.CurrentValue;
    // Destroy the entity last, because slow refers to its component.
    if (isOver) entity->Destroy();
}

ECSBullseyeHUDUpdateSystem::ECSBullseyeHUDUpdateSystem(Contexts& contexts)
    : matches(contexts.gameState().GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSBullseyeMatchSetup, GameStateMatcher::ECSBullseyeScore,
                                  GameStateMatcher::ECSBullseyeMessage, GameStateMatcher::ECSBullseyeBallsLeftHud))),
      huds(Needs(contexts.game().GetGroup(GameMatcher::ECSBullseyeHUDView))),
      boards(contexts.game().GetGroup(GameMatcher::ECSScoreVisual)) {}

void ECSBullseyeHUDUpdateSystem::Execute() {
    const GameStateEntity* match = matches.GetSingleEntity();
    const GameEntity* hud = huds.GetSingleEntity();
    // Until the match screen exists, a pending message stays in its component.
    if (!match || !hud) return;
    UIBullseyeHUDView& view = *hud->eCSBullseyeHUDView().View;
    std::string& message = match->eCSBullseyeMessage().Message;
    // Taking the message out leaves an empty string, so each message is displayed once and not
    // again in the next step.
    if (!message.empty()) view.DisplayMessage(std::exchange(message, {}));
    const int32_t score = match->eCSBullseyeScore().Score;
    view.SetScore(score);
    for (const GameEntity* board : boards) {
        // A scoreboard entity can exist without a visual, so skip those.
        if (const auto& visual = board->eCSScoreVisual().Visual) visual->SetBullseyeScore(score);
    }
    view.SetBallsLeft(match->eCSBullseyeBallsLeftHud().BallsLeft);
}

}  // namespace Gameplay
