#include "gameplay/simulation/inputs/ECSInputHandlerSystem.h"

#include <algorithm>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"

namespace Gameplay {

using Platform::Vector2;

namespace {

// Auto-play only swipes if the ball bounces within this many metres of the player.
constexpr float NearBall = 10.0f;

bool Serves(const GameEntity& player) { return player.hasECSServeIdle() || player.hasECSServing(); }

}  // namespace

ECSInputHandlerSystem::ECSInputHandlerSystem(GestureRecognizerController& gestures, Hosting& hosting,
                                             Contexts& contexts)
    : gestures(gestures),
      hosting(hosting),
      input(contexts.input()),
      capture(contexts.game(), contexts.input(), contexts.gameState()),
      serverStates(contexts.remoteState().GetGroup(
          RemoteStateMatcher::AllOf(RemoteStateMatcher::ECSGameStateRemoteState, RemoteStateMatcher::ECSProcessed))),
      strokesUnderWay(
          contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSPlayer,
                                                      GameMatcher::ECSStrokeInfo, GameMatcher::ECSStrokeContact)
                                       .NoneOf(GameMatcher::ECSStroker))),
      balls(contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSBallScore))),
      localPlayers(contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSLocalPlayer))),
      opponents(
          contexts.game().GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer).NoneOf(GameMatcher::ECSLocalPlayer))) {
    const auto remember = [this](Vector2 position) { taps.push_back(position); };
    tapped = gestures.Tapped.Add(remember);
    doubleTapped = gestures.DoubleTapped.Add(remember);
}

void ECSInputHandlerSystem::Execute() {
    for (const Vector2 tap : taps) input.CreateEntity()->AddECSTap({tap.x, tap.y, 0.0f});
    const bool hasTapped = !taps.empty();
    taps.clear();
    for (const RemoteStateEntity* state : serverStates) {
        if (state->eCSGameStateRemoteState().GameEnded) return;
    }

    const std::vector<RawInput>& samples = gestures.InputThrottle.Consume();
    std::for_each(samples.rbegin(), samples.rend(), [this](const RawInput& sample) { AddTouch(sample); });
    if (!samples.empty()) capture.Execute();
    hosting.MarkActiveState(hasTapped || !samples.empty());
    AutoInput();
}

void ECSInputHandlerSystem::AddTouch(const RawInput& sample) {
    const auto& [phase, start, position, deltaTime, time] = sample;
    switch (phase) {
        case TouchPhase::Began: input.CreateEntity()->AddECSTouchBegan(position); break;
        case TouchPhase::Moved: input.CreateEntity()->AddECSTouchMoved(position, start, deltaTime); break;
        case TouchPhase::Stationary: input.CreateEntity()->AddECSTouchHold(position, start, deltaTime); break;
        case TouchPhase::Ended: input.CreateEntity()->AddECSTouchEnded(position, start, deltaTime); break;
        case TouchPhase::Canceled: break;
    }
}

std::optional<ECSInputHandlerSystem::Spread> ECSInputHandlerSystem::AutoSwipeRange() const {
    std::optional<Spread> due;
    for (const GameEntity* player : localPlayers) {
        const Platform::Vector3 position = player->eCSPosition().Position;
        // A serve must go diagonally across the court, so swipe towards the opposite side.
        if (Serves(*player)) return position.x < 0.0f ? Spread{0.0f, 30.0f} : Spread{-30.0f, 0.0f};
        for (const GameEntity* ball : balls) {
            if (!ball->hasECSFlightState()) continue;
            const float distance = Distance(position, ball->eCSFlightState().Trajectory().BouncePosition(1));
            due = distance > 0.0f && distance < NearBall ? std::optional(Spread{-50.0f, 50.0f}) : std::nullopt;
        }
    }
    return due;
}

void ECSInputHandlerSystem::AutoInput() {
    if (!hosting.MaySwipe()) return;
    for (const GameEntity* opponent : opponents) {
        if (Serves(*opponent)) return;
    }
    const std::optional<Spread> spread = AutoSwipeRange();
    if (!spread || !strokesUnderWay.Empty()) return;
    hosting.MarkSwipe();

    const auto [width, height] = gestures.Screen().Size();
    const Vector2 start{width * 0.5f, height * 0.1f};
    const float x = width * 0.5f + random.Range(spread->left, spread->right);
    const Vector2 end{x, random.Range(height * 0.3f, height * 0.5f)};
    const float time = random.Range(0.02f, 0.04f);
    AddTouch({TouchPhase::Began, start, start});
    AddTouch({TouchPhase::Moved, start, end, time / 3.0f});
    AddTouch({TouchPhase::Moved, start, end, time / 3.0f + time / 3.0f});
    AddTouch({TouchPhase::Moved, start, end, time});
    AddTouch({TouchPhase::Ended, start, end, 0.02f});
    capture.Execute();
}

}  // namespace Gameplay
