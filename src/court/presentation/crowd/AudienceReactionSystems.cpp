#include "court/presentation/crowd/AudienceReactionSystems.h"

#include <utility>

#include "court/presentation/crowd/AudienceAnimationType.h"
#include "court/presentation/crowd/AudienceManager.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/rules.h"

namespace Gameplay {

using Arenas::AudienceAnimationType;

namespace {

void Request(GameContext& game, AudienceAnimationType type) {
    GameEntity* request = game.CreateEntity();
    request->AddECSAudienceAnimationRequest({.Type = type});
    request->setECSLateDestroy(true);
}

}  // namespace

ECSAudienceAnimationPointRequestSystem::ECSAudienceAnimationPointRequestSystem(GameContext& game,
                                                                               GameStateContext& gameState)
    : ReactiveSystem(gameState.GetGroup(GameStateMatcher::ECSPoint)),
      game(game),
      counters(game.GetGroup(GameMatcher::ECSRallyStrokeCounter)) {}

void ECSAudienceAnimationPointRequestSystem::Execute(const Entities&) {
    Request(game, WasLongRally() ? AudienceAnimationType::ClappingStand : AudienceAnimationType::ClappingSit);
}

bool ECSAudienceAnimationPointRequestSystem::WasLongRally() const {
    constexpr int32_t Long = 7;
    bool wasLong = false;
    for (const GameEntity* counter : counters) {
        int32_t strokes = counter->eCSRallyStrokeCounter().Count;
        // The stroke counter might already have been reset for the next rally. In this case, the count of the previous
        // rally belongs to the rally that has just ended.
        if (strokes == 0 && counter->hasECSPreviousRallyStrokeCounter()) {
            strokes = counter->eCSPreviousRallyStrokeCounter().Count;
        }
        if (strokes > 0) wasLong = strokes >= Long;
    }
    return wasLong;
}

ECSAudienceAnimationStrokeCollision::ECSAudienceAnimationStrokeCollision(GameContext& game)
    : game(game),
      balls(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSFlightState, GameMatcher::ECSWarpedParametricTime)
              .NoneOf(GameMatcher::ECSPhysics))) {}

void ECSAudienceAnimationStrokeCollision::Execute() {
    bool isOverNet = false;
    for (const GameEntity* ball : balls) {
        const ECSFlightStateComponent& flight = ball->eCSFlightState();
        isOverNet |=
            flight.IsLet() && ball->eCSWarpedParametricTime().ParametricTime > flight.Trajectory().CrossNetTime();
    }
    if (!std::exchange(wasOverNet, isOverNet) && isOverNet) Request(game, AudienceAnimationType::Leaning);
}

ECSAudienceRequestSystems::ECSAudienceRequestSystems(Contexts& contexts) {
    Add<ECSAudienceAnimationPointRequestSystem>(contexts.game(), contexts.gameState());
    Add<ECSAudienceAnimationStrokeCollision>(contexts.game());
}

ECSAudienceAnimationSystem::ECSAudienceAnimationSystem(GameContext& game)
    : requests(Needs(game.GetGroup(GameMatcher::ECSAudienceAnimationRequest))),
      audiences(game.GetGroup(GameMatcher::ECSAudience)) {}

void ECSAudienceAnimationSystem::Execute() {
    // The fraction of spectators who react. The crowd looks more natural if some of them don't.
    constexpr float Moved = 0.85f;
    for (const GameEntity* request : requests) {
        const auto track = static_cast<int32_t>(request->eCSAudienceAnimationRequest().Type);
        for (const GameEntity* audience : audiences) {
            if (const auto& visual = audience->eCSAudience().Visual)
                visual->TriggerAnimation({track}, Moved, false, false);
        }
    }
}

}  // namespace Gameplay
