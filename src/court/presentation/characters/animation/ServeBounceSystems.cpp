#include "court/presentation/characters/animation/ServeBounceSystems.h"

#include "court/presentation/characters/CharacterVisual.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/simulation/geometry/CubicPolynomialInterpolationUtil.h"

namespace Gameplay {

using Platform::Mathf::CeilToInt;

namespace {

constexpr auto ServeStart = GameStateMatcher::AnyOf(GameStateMatcher::ECSStartRally, GameStateMatcher::ECSRetryServe);

void StopBouncing(const Ecs::Group<GameEntity>& servers) {
    for (GameEntity* server : servers) {
        server->RemoveECSServeBounceAnimation();
        server->eCSCharacterVisual().Visual->SetServeBounce(false);
    }
}

}  // namespace

ECSServeIdleLifecycleSystem::ECSServeIdleLifecycleSystem(GameContext& game, GameStateContext& gameState)
    : becomingIdle(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPosition, GameMatcher::ECSClock, GameMatcher::ECSServer)
                            .NoneOf(GameMatcher::ECSMovement, GameMatcher::ECSServing, GameMatcher::ECSStroking,
                                    GameMatcher::ECSServeIdle))),
      moving(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPosition, GameMatcher::ECSServeIdle)
                               .AnyOf(GameMatcher::ECSMovement, GameMatcher::ECSServing, GameMatcher::ECSStroking))),
      idle(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPosition, GameMatcher::ECSServeIdle))),
      serveStarts(gameState.GetGroup(ServeStart)) {}

void ECSServeIdleLifecycleSystem::Execute() {
    for (GameEntity* server : becomingIdle) server->AddECSServeIdle(static_cast<float>(server->eCSClock().Tick));
    for (GameEntity* server : moving) server->RemoveECSServeIdle();
    if (serveStarts.Empty()) return;
    for (GameEntity* server : idle) server->RemoveECSServeIdle();
}

ECSServeBounceAnimationLifecycleSystem::ECSServeBounceAnimationLifecycleSystem(GameContext& game,
                                                                               GameStateContext& gameState)
    : game(game),
      bouncing(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSClock,
                                                GameMatcher::ECSServeBounceAnimation))),
      interrupted(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSServeBounceAnimation)
                            .AnyOf(GameMatcher::ECSMovement, GameMatcher::ECSServing, GameMatcher::ECSStroking))),
      ready(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSCharacterVisual, GameMatcher::ECSClock, GameMatcher::ECSServeIdle)
              .NoneOf(GameMatcher::ECSServeBounceAnimation))),
      serveStarts(gameState.GetGroup(ServeStart)),
      endedGames(gameState.GetGroup(GameStateMatcher::ECSEndGame)) {}

void ECSServeBounceAnimationLifecycleSystem::Execute() {
    constexpr float StandsStillFor = 0.8f;
    // Handle interrupted bounces first. If a bounce is interrupted in its last tick, the loop below would otherwise
    // remove its component, and the character would keep bouncing the ball forever.
    StopBouncing(interrupted);
    // When a bounce is over, remove only its component. The character's animation continues, so that the next bounce
    // follows without a pause.
    for (GameEntity* server : bouncing) {
        if (server->eCSClock().Tick >= server->eCSServeBounceAnimation().EndTick) {
            server->RemoveECSServeBounceAnimation();
        }
    }
    if (!serveStarts.Empty()) StopBouncing(bouncing);
    const auto delay = Platform::Mathf::TruncateToInt(StandsStillFor / game.eCSTimeScale().unscaledFixedDeltaTime());
    for (GameEntity* server : ready) {
        if (server->eCSCharacterVisual().Visual->walkBack) continue;  // the player doesn't have the ball back yet
        const auto since = static_cast<int32_t>(server->eCSServeIdle().InitialTick);
        if (since + delay <= server->eCSClock().Tick) Begin(*server);
    }
    if (!endedGames.Empty()) StopBouncing(bouncing);
}

void ECSServeBounceAnimationLifecycleSystem::Begin(GameEntity& server) const {
    const float step = game.eCSTimeScale().unscaledFixedDeltaTime();
    const int32_t now = server.eCSClock().Tick;
    const auto after = [&](float seconds) { return now + CeilToInt(seconds / step); };
    // The ball's height during a bounce, as a fraction of the hand's height: down to the ground and up again. At
    // present, the visible ball doesn't use this curve.
    const auto height =
        std::make_shared<CubicPolynomialInterpolationUtil>(0.45f, 0.8f, Platform::Vector3{0, 1, 0}, Platform::Vector3{},
                                                           Platform::Vector3{0, 0.4f, 0}, Platform::Vector3{0, 1, 0});
    server.AddECSServeBounceAnimation(now, after(0.25008f), after(0.64604f), after(0.58352f), after(1.042f), height);
    server.eCSCharacterVisual().Visual->SetServeBounce(true);
}

}  // namespace Gameplay
