#include "gameplay/worlds/scripted/ScriptedSwiper.h"

#include <cmath>

#include "ecs/generated/components/bullseye.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "flight/FixedStep.h"
#include "gameplay/simulation/aim/SwipeTarget.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/tuning/SwipeTimeGameplayParametersAsset.h"
#include "platform/loop/Engine.h"

namespace Gameplay {

namespace Mathf = Platform::Mathf;
using Platform::Rect;
using Platform::Vector2;
using Platform::Vector3;

void ScriptedSwiper::Join(Contexts& world, const IScreenProjection& itsCamera,
                          const SwipeTimeGameplayParametersAsset& itsParameters) {
    contexts = &world;
    camera = &itsCamera;
    parameters = &itsParameters;
}

void ScriptedSwiper::OnFrame() { Play(GetEngine().time.deltaTime); }

void ScriptedSwiper::Play(float deltaTime) {
    finger.Advance(deltaTime);
    if (!contexts || finger.IsBusy()) return;
    // Stop when the match has ended, because the next screens have buttons where this player would tap to run.
    if (!contexts->gameState().GetGroup(GameStateMatcher::ECSEndGame).Empty()) return;
    for (const GameEntity* me : contexts->game().GetGroup(
             GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSLocalPlayer, GameMatcher::ECSClock))) {
        if (MayServe(*me)) {
            secondsUntilServe -= deltaTime;
            if (secondsUntilServe <= 0.0f) Serve(*me);
        } else if (me->hasECSReceiver() && me->hasECSStrokeContact()) {
            Return(*me);
        } else {
            secondsUntilServe = Between(0.7f, 2.5f);
            plan.reset();
            Walk(*me, deltaTime);
        }
    }
}

bool ScriptedSwiper::MayServe(const GameEntity& me) const {
    const GameEntity& ball = *contexts->game().GetGroup(GameMatcher::ECSBall).SingleEntity();
    return me.hasECSServer() && !me.hasECSServing() && !me.isECSStroker() && !ball.isECSInGame() &&
           !ball.hasECSServing() &&
           contexts->gameState()
               .GetGroup(GameStateMatcher::AnyOf(GameStateMatcher::ECSStartRally, GameStateMatcher::ECSRetryServe,
                                                 GameStateMatcher::ECSIntermission, GameStateMatcher::ECSEndGame))
               .Empty();
}

// Tosses and strikes the ball with the same swipe.
void ScriptedSwiper::Serve(const GameEntity& me) {
    constexpr float Soft = 0.25f, Hard = 0.1f;
    const float seconds = skill.servesShort ? Soft : skill.servesHard ? Hard : Between(0.15f, 0.3f);
    SwipeAt(ChooseTarget(me, true), me.eCSPosition().Position, me, true, seconds);
    secondsUntilServe = Between(0.7f, 2.5f);
}

void ScriptedSwiper::Return(const GameEntity& me) {
    if (!plan) {
        const bool hard = skill.hitsEasyBallsHard && IsEasyBall();
        plan = {hard ? Between(0.07f, 0.11f) : Between(skill.fastestSwipe, skill.slowestSwipe),
                0.05f + Normal(skill.timingSpread), false};
    }
    const int32_t ticksLeft = me.eCSStrokeContact().StrokeTick - me.eCSClock().Tick;
    if (plan->isDone || static_cast<float>(ticksLeft) * FixedStep::Seconds() > plan->swipe + plan->lead) return;
    SwipeAt(ChooseTarget(me, false), me.eCSStrokeContact().StrokePoint, me, false, plan->swipe);
    plan->isDone = true;
}

bool ScriptedSwiper::IsEasyBall() const {
    constexpr int32_t Easy = 90;
    for (const GameEntity* ball : contexts->game().GetGroup(GameMatcher::ECSBallScore)) {
        if (ball->eCSBallScore().Score >= Easy) return true;
    }
    return false;
}

// Sometimes taps on the court to move the player.
void ScriptedSwiper::Walk(const GameEntity& me, float deltaTime) {
    const bool toNet = skill.followsToNet && me.isECSStroker();
    const double tapsPerSecond = toNet ? 3.0 : 0.2;
    if (random.NextDouble() > tapsPerSecond * deltaTime) return;
    const float side = Mathf::Sign(me.eCSPosition().Position.z);
    const Vector3 place =
        toNet ? Vector3{0.0f, 0.0f, side * 7.0f} : Vector3{Between(-2.0f, 2.0f), 0.0f, side * Between(10.0f, 13.0f)};
    const Vector2 point = camera->WorldToScreenPoint(place);
    // Stay away from the buttons in the lower corners.
    const auto [width, height] = finger.Size();
    finger.Tap({Mathf::Clamp(point.x, width * 0.2f, width * 0.8f), Mathf::Clamp(point.y, 0.0f, height)});
}

Vector3 ScriptedSwiper::ChooseTarget(const GameEntity& me, bool serving) {
    const GameStateEntity& state = *contexts->gameState().GetGroup(GameStateMatcher::ECSRules).SingleEntity();
    const ECSRules& rules = *state.eCSRules().Rules;
    const Team team = me.eCSTeam().Team;
    const Rect area = serving
                          ? rules.GetServeInboundsRect(state.eCSScore().ScoreTeamA, state.eCSScore().ScoreTeamB, team)
                          : rules.GetRallyInboundsRect(team);
    const float away = Mathf::Sign(area.Center().y);
    const float wildness = random.NextDouble() < skill.wildSwipes ? 6.0f : 1.0f;
    const Vector3 slip = wildness * Vector3{Normal(skill.aimSpread), 0.0f, Normal(skill.aimSpread)};
    if (serving && skill.servesShort) {
        return slip + Vector3{area.Center().x + 0.5f * Mathf::Sign(area.Center().x), 0.0f, away * 2.2f};
    }
    if (serving) return slip + Vector3{area.Center().x + Between(-1.1f, 1.1f), 0.0f, away * Between(4.2f, 5.4f)};
    for (const GameEntity* ring : contexts->game().GetGroup(
             GameMatcher::AllOf(GameMatcher::ECSBullseyeTargetPosition, GameMatcher::ECSInGame))) {
        const Vector2 place = ring->eCSBullseyeTargetPosition().Position;
        if (!ring->eCSBullseyeTargetPosition().IsZero()) return slip + Vector3{place.x, 0.0f, place.y};
    }
    if (skill.aim == Aim::Middle) return slip + Vector3{area.Center().x, 0.0f, away * 9.5f};
    const float side = ChooseSide(me);
    if (skill.aim == Aim::BehindNet) return slip + Vector3{area.Center().x + side * 2.0f, 0.0f, away * 3.0f};
    return slip + Vector3{area.Center().x + side * (area.width * 0.5f - Between(0.7f, 2.6f)), 0.0f,
                          away * (area.height - Between(0.9f, 3.5f))};
}

float ScriptedSwiper::ChooseSide(const GameEntity& me) {
    if (skill.aim == Aim::OneCorner) return 1.0f;
    if (skill.aim == Aim::AwayFromOpponent) {
        for (const GameEntity* player : contexts->game().GetGroup(GameMatcher::ECSPlayer)) {
            if (player != &me) return -Mathf::Sign(player->eCSPosition().Position.x);
        }
    }
    return random.NextDouble() < 0.5 ? -1.0f : 1.0f;
}

void ScriptedSwiper::SwipeAt(Vector3 target, Vector3 strokePoint, const GameEntity& me, bool serving, float seconds) {
    const auto [width, height] = finger.Size();
    const CourtSwipe swipe = SwipeTowards(target, strokePoint, serving);
    const float length = swipe.length / parameters->LengthNormalizationWithSwipeLength(1.0f, width, height);

    // Convert the swipe's direction on the court to a direction on the screen. Because of the perspective, the result
    // depends on the place, so measure it near the lower edge of the screen, below the player.
    const float low = height * 0.15f;
    const Vector2 below{camera->WorldToScreenPoint(me.eCSPosition().Position).x, low};
    const Vector3 ground = GroundPoint(*camera, below);
    const Vector2 way = (camera->WorldToScreenPoint(ground + swipe.direction * 5.0f) - below).Normalized() * length;
    const Vector2 start{width * 0.5f - way.x * 0.5f, low};
    finger.Swipe(start, start + way, seconds);
}

float ScriptedSwiper::Normal(float deviation) {
    const float radius = std::sqrt(-2.0f * std::log(Between(0.01f, 1.0f)));
    return deviation * radius * std::cos(Between(0.0f, 2.0f * Platform::Mathf::Pi));
}

}  // namespace Gameplay
