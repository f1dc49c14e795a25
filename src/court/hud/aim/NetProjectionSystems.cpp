/*
 * Determines which part of the error ring counts as reachable. The first system gives each ring a
 * clipping rectangle, which depends on whether its player is making a stroke. The second computes
 * the net's projection for an aiming player and hands it to the ring in one of two forms, chosen
 * by UseFakeNetProjection. Either the ring gets the projected outlines themselves, or it gets the
 * shadowed share of the area together with the outcome of the actual flight. Both systems look up
 * the in-bounds area by player ID.
 */
#include "court/hud/aim/NetProjectionSystems.h"

#include "core/config/IRuntimeConfigurationUtil.h"
#include "court/presentation/aim/RandomPolarNetVisualController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "flight/NewTennisBallTrajectory.h"
#include "gameplay/simulation/ball/FlightConstants.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/netprojection/NetProjectionCalculatorUtil.h"
#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

using namespace NetProjectionCalculatorUtil;
using TrajectoryMath::WorldConstants;

namespace {

// A stroke lands at a random point inside a circle. Returns the fraction of the circle's in-bounds area that the ball
// can't reach, because the net is in the way.
float GetShadowedShare(const NetProjection& projection, float errorRadius) {
    const std::vector<Ring> inside = GetValidAreadIntersectionPaths(projection.inbounds, errorRadius);
    const float area = CalculateArea(GetValidAreaPolygons(inside));
    // A circle that lies entirely out of bounds leaves no area to divide by. The negated
    // comparison also catches NaN.
    if (!(area > 0.0f)) return 0.0f;
    // Without second roots, the outline encloses the shadow itself, so its overlap with the circle
    // counts. With them, the shadow is what remains of the circle outside the outline. A shadow of
    // 1 in an in-bounds area of 4 gives 0.25.
    const auto shadow = projection.secondRoots.empty() ? GetNetProjectionIntersectedPolygons(projection.outline, inside)
                                                       : GetNetProjectionDifferencePolygons(projection.outline, inside);
    return CalculateArea(shadow) / area;
}

}  // namespace

ECSLocalPlayerRandomPolarNetInboundsSystem::ECSLocalPlayerRandomPolarNetInboundsSystem(GameContext& game,
                                                                                       GameStateContext& gameState)
    : game(game), gameState(gameState), players(game.GetGroup(GameMatcher::ECSPlayer)) {}

void ECSLocalPlayerRandomPolarNetInboundsSystem::Execute() {
    // Starts at -100 and extends 200 along each axis, which is far larger than a tennis court.
    // Clipping to it has no visible effect.
    constexpr Rect Everywhere{-100.0f, -100.0f, 200.0f, 200.0f};
    for (const GameEntity* player : players) {
        const int32_t id = player->eCSPlayer().Id;
        // Covers the successive signs of a stroke, so that clipping doesn't lapse between them.
        // ECSStroking counts only together with ECSReceiver, but the stroker flag or a saved
        // stroke is enough alone.
        const bool strikes = (player->hasECSReceiver() && player->hasECSStroking()) || player->isECSStroker() ||
                             !game.GetEntitiesWithECSSavedStrokeInput(id).Empty();
        for (GameEntity* ring : game.GetEntitiesWithECSLocalPlayerErrorVisual(id)) {
            RandomPolarNetVisualController& visual = *ring->eCSLocalPlayerErrorVisual().Visual;
            if (!strikes) {
                // The ring keeps its last rectangle, so it must be reset here. Otherwise, the
                // bounds of the previous stroke would still clip it while the player waits.
                visual.SetCourtInbounds(Everywhere);
                continue;
            }
            for (const GameStateEntity* area : gameState.GetEntitiesWithECSInboundsArea(id)) {
                visual.SetCourtInbounds(area->eCSRect().Value);
            }
        }
    }
}

ECSLocalPlayerTrajectoryTargetNetPositionSystem::ECSLocalPlayerTrajectoryTargetNetPositionSystem(
    GameContext& game, GameStateContext& gameState, const GameConfig& config)
    : game(game),
      gameState(gameState),
      config(config),
      savedStrokes(Needs(game.GetGroup(GameMatcher::ECSSavedStrokeInput))),
      aiming(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSLocalPlayer, GameMatcher::ECSPlayer,
                                                    GameMatcher::ECSStrokeContact, GameMatcher::ECSAim)))),
      configurations(game.GetGroup(GameMatcher::ECSRuntimeConfig)),
      courts(
          gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSCourtTerrain, GameStateMatcher::ECSRules))) {}

void ECSLocalPlayerTrajectoryTargetNetPositionSystem::Execute() {
    for (const GameEntity* player : aiming) {
        for (const GameStateEntity* court : courts) {
            for (const GameStateEntity* area : gameState.GetEntitiesWithECSInboundsArea(player->eCSPlayer().Id)) {
                Project(*player, *court, area->eCSRect().Value);
            }
        }
    }
}

void ECSLocalPlayerTrajectoryTargetNetPositionSystem::Project(const GameEntity& player, const GameStateEntity& court,
                                                              const Rect& inbounds) const {
    constexpr int32_t Samples = 30;
    constexpr Vector3 Restitution{0.7f, 0.9f, 0.7f};
    const ECSAimComponent& aim = player.eCSAim();
    const Vector3 from = player.eCSStrokeContact().StrokePoint;
    const ECSRules& rules = *court.eCSRules().Rules;
    const WorldConstants constants = FlightConstants(1.0f, court.eCSCourtTerrain().TerminalVelocity());
    // The projection depends on the player, the court and the area but not on the ring, so one
    // result serves all rings below. It uses the intended target, while the flight further down
    // uses the random landing point.
    const NetProjection projection = ProcessTimeToLandRootsAndInbounds(
        constants, rules.TennisCourtProperties(), Samples, from, aim.TargetPosition, inbounds, aim.TimeToLand);

    for (GameEntity* ring : game.GetEntitiesWithECSLocalPlayerErrorVisual(player.eCSPlayer().Id)) {
        RandomPolarNetVisualController& visual = *ring->eCSLocalPlayerErrorVisual().Visual;
        if (!configurations.SingleEntity()->eCSRuntimeConfig().Value->UseFakeNetProjection) {
            // The last argument carries the same distinction that GetShadowedShare makes: whether
            // the outline encloses the shadow or not.
            visual.UpdateClosedNetProjection(projection.outline, projection.inbounds, visual.Scale(),
                                             projection.secondRoots.empty());
            continue;
        }
        const float buff = player.hasECSScoreBuff() ? player.eCSScoreBuff().Value : 1.0f;
        // The ring's scale is a diameter, so half of it is the radius. A scale of 3 and a buff of
        // 1.2 give 1.8. Without a buff, the factor 1 leaves the radius unchanged.
        const float errorRadius = 0.5f * visual.Scale() * buff;
        // Calculate the flight to the point where the ball will really land, which differs from the target by a random
        // error.
        const Vector3 velocity =
            TrajectoryMath::GetWorldSpaceInitialVelocity(constants, from, aim.RandomPosition, aim.TimeToLand);
        const GameplayParamsAsset& parameters = config.Parameters;
        // This flight is built just to ask whether the ball clears the net and whether it is a
        // let. The velocity has to be known first, because the net height is looked up from the
        // velocity and the starting point. Sharing `constants` with the projection keeps both
        // under the same physics.
        const NewTennisBallTrajectory flight(
            rules.GetNetHeight(velocity, from), from, velocity, Restitution, {parameters.BallRadius(), 1.0f},
            {parameters.LetRestitution(), parameters.LetFriction()}, constants, rules.GetVisibleNetBounds());
        visual.SetOrientation(aim.AimDirection);
        visual.UpdateFakeNetProjection(GetShadowedShare(projection, errorRadius), aim.RandomPosition, errorRadius,
                                       flight.ClearsNet(), flight.IsLet());
    }
}

}  // namespace Gameplay
