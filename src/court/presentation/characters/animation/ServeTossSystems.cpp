#include "court/presentation/characters/animation/ServeTossSystems.h"

#include "court/presentation/characters/CharacterVisual.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "gameplay/simulation/geometry/CubicPolynomialInterpolationUtil.h"
#include "gameplay/simulation/players/CharacterUtil.h"
#include "gameplay/simulation/strokes/StrokeMetadataUtil.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

// Returns the path of a tossed ball, which rises high above the hand and falls down to the racket.
CubicPolynomialInterpolationUtil WayOfToss(Vector3 hand, Vector3 contact) {
    constexpr float RisingAt = 0.25f, HighAt = 0.65f;
    const Vector3 across{contact.x - hand.x, 0.0f, contact.z - hand.z};
    const Vector3 aside = across.Normalized() * across.Magnitude();
    const float rise = (contact.y - hand.y) / 1.25f;
    return {RisingAt,
            HighAt,
            hand,
            hand + aside * 0.25f + Vector3::Up * (rise * 0.85f),
            hand + aside * 0.7f + Vector3::Up * (rise * 1.6f),
            contact};
}

}  // namespace

ECSThrowAnimationSystem::ECSThrowAnimationSystem(const GameConfig& config, GameContext& game)
    : config(config),
      game(game),
      serving(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSClock, GameMatcher::ECSCharacterVisual,
                                               GameMatcher::ECSServing, GameMatcher::ECSStrokeContact))) {}

void ECSThrowAnimationSystem::Execute() {
    constexpr float LetsGoAfter = 0.55f;
    const int32_t delay = Platform::Mathf::RoundToInt(LetsGoAfter / game.eCSTimeScale().unscaledFixedDeltaTime());
    for (GameEntity* server : serving) {
        if (server->eCSClock().Tick == server->eCSServing().StartTick + delay) Toss(*server);
    }
}

void ECSThrowAnimationSystem::Toss(GameEntity& server) const {
    const float step = game.eCSTimeScale().unscaledFixedDeltaTime();
    const ECSStrokeContactComponent& contact = server.eCSStrokeContact();
    const int32_t swingTicks = StrokeMetadataUtil::GetStrokeContactTimeTickDuration(
        StrokeType::Service | StrokeType::Body, step, config.AnimationMetadata);
    const float pace = CharacterUtil::GetCharacterSpeedMultiplier(server.eCSSpeed().Value);
    server.ReplaceECSThrowAnimation(
        server.eCSClock().Tick, contact.StrokeTick + Platform::Mathf::CeilToInt(static_cast<float>(swingTicks) / pace),
        std::make_shared<CubicPolynomialInterpolationUtil>(
            WayOfToss(server.eCSCharacterVisual().Visual->GetBallSlotOnHand(), contact.StrokePoint)));
}

ECSThrowAnimationCleanupSystem::ECSThrowAnimationCleanupSystem(GameContext& game)
    : tossed(game.GetGroup(GameMatcher::ECSThrowAnimation)),
      ballsToServe(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSServing))) {}

void ECSThrowAnimationCleanupSystem::Execute() {
    if (!ballsToServe.Empty()) return;
    for (GameEntity* server : tossed) server->RemoveECSThrowAnimation();
}

}  // namespace Gameplay
