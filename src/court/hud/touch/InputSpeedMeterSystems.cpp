/*
 * Shows each player's swipe gauge with the right values and places it beside the player on the
 * screen. On each run, the visibility system handles aiming players, then saved strokes, then
 * strokes being played, and then hides the gauges of finished strokes, so a later step overrides
 * an earlier one. The ECSShowed and ECSVisible flags carry the result: the first stops a gauge
 * from being filled again by the same stroke, and the second selects the gauges that the position
 * system moves. PlaceMeter() does the geometry without touching any entity.
 */
#include "court/hud/touch/InputSpeedMeterSystems.h"

#include <cmath>

#include "court/presentation/characters/CharacterVisual.h"
#include "court/presentation/touch/InputSpeedMeterController.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/aim/ECSSwipeTimeToLandSystem.h"
#include "gameplay/simulation/ball/FlightConstants.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "stage/rendering/Camera.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

// The two flags change together. ECSShowed is read by ShowStrokes(), and ECSVisible puts the gauge
// into the group of InputSpeedMeterPositionAndScaleSystem.
void Mark(GameEntity& meter, bool shown) {
    meter.setECSShowed(shown);
    meter.setECSVisible(shown);
}

// The cast comes before the division, so a score of 45 gives 0.45. The result is not clamped.
float ScoreShare(const GameEntity& ball) { return static_cast<float>(ball.eCSBallScore().Score) / 100.0f; }

}  // namespace

// The longest flight time is copied here, so a later change of MaxTTL has no effect on this
// system. The config is kept by reference and must outlive it.
InputSpeedMeterVisibilitySystem::InputSpeedMeterVisibilitySystem(const GameRemoteConfig& remoteConfig,
                                                                 GameContext& game, GameStateContext& gameState,
                                                                 const GameConfig& config)
    : config(config),
      maxTimeToLand(remoteConfig.MaxTTL),
      game(game),
      aiming(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSAim, GameMatcher::ECSPlayer, GameMatcher::ECSStrokeContact))),
      stroking(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSStroking))),
      doneStroking(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSStroker).NoneOf(GameMatcher::ECSStroking))),
      savedStrokes(game.GetGroup(GameMatcher::ECSSavedStrokeInput)),
      meters(Needs(game.GetGroup(GameMatcher::ECSInputSpeedMeter))),
      ballScores(game.GetGroup(GameMatcher::ECSBallScore)),
      courts(
          gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSCourtTerrain, GameStateMatcher::ECSRules))),
      newRallies(gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSLocalGameState)
                                        .AnyOf(GameStateMatcher::ECSStartRally, GameStateMatcher::ECSRetryServe))) {}

void InputSpeedMeterVisibilitySystem::Execute() {
    // Aiming refreshes the gauge on each run. Because it also sets ECSShowed, a stroke that
    // follows the aiming keeps the aimed values: ShowStrokes() skips the gauge until Hide() clears
    // the flag.
    for (const GameEntity* player : aiming) {
        const int32_t id = player->eCSPlayer().Id;
        for (GameEntity* meter : game.GetEntitiesWithECSInputSpeedMeter(id)) {
            meter->eCSInputSpeedMeter().Visual->ShowWhenAiming(id, player->eCSAim().NormalizedSpeed);
            Mark(*meter, true);
        }
    }
    ShowSavedStrokes();
    ShowStrokes();
    // This comes after the steps that show gauges, so a player who is a stroker but is not
    // stroking ends the run with a hidden gauge, even if the aiming loop has just shown it.
    for (const GameEntity* player : doneStroking) {
        for (GameEntity* meter : game.GetEntitiesWithECSInputSpeedMeter(player->eCSPlayer().Id)) Hide(*meter);
    }
    // A new rally or a repeated serve hides all gauges, including those that were shown earlier in
    // this run.
    if (newRallies.Empty()) return;
    for (GameEntity* meter : meters) Hide(*meter);
}

// Leaves the flags alone, so a gauge filled only from saved input still counts as not shown, and
// ShowStrokes() can replace its values once the stroke is played.
void InputSpeedMeterVisibilitySystem::ShowSavedStrokes() const {
    for (const GameEntity* entity : savedStrokes) {
        const ECSSavedStrokeInputComponent& saved = entity->eCSSavedStrokeInput();
        // Relies on exactly one player having the saved id.
        const GameEntity& player = *game.GetEntitiesWithECSPlayer(saved.PlayerId).SingleEntity();
        // The saved input has a target and a velocity but no starting point. That comes from the
        // contact, so the flight can't be computed without it.
        if (!player.hasECSStrokeContact()) continue;
        const Stroke stroke{player.eCSStrokeContact().StrokePoint, saved.TargetPosition, saved.InitialVelocity,
                            player.eCSGameplayAttributes().MaxShotSpeed()};
        // If there is no court or no ball score, the loops do nothing and the gauge keeps its old
        // values.
        for (const GameStateEntity* court : courts) {
            const float dumped = GetNssFromStrokingWithPowerDump(stroke, *court);
            for (GameEntity* meter : game.GetEntitiesWithECSInputSpeedMeter(saved.PlayerId)) {
                for (const GameEntity* ball : ballScores) {
                    meter->eCSInputSpeedMeter().Visual->ShowFromSavedInput(saved.PlayerId, saved.SwipeNormalizedSpeed,
                                                                           dumped, ScoreShare(*ball));
                }
            }
        }
    }
}

void InputSpeedMeterVisibilitySystem::ShowStrokes() const {
    for (const GameEntity* player : stroking) {
        const ECSStrokingComponent& played = player->eCSStroking();
        const int32_t id = player->eCSPlayer().Id;
        for (GameEntity* meter : game.GetEntitiesWithECSInputSpeedMeter(id)) {
            // A stroke lasts for several runs, but its gauge is filled only once.
            if (meter->isECSShowed()) continue;
            const Stroke stroke{played.StrokePoint, played.TargetPosition, played.InitialVelocity,
                                player->eCSGameplayAttributes().MaxShotSpeed()};
            for (const GameStateEntity* court : courts) {
                const float dumped = GetNssFromStrokingWithPowerDump(stroke, *court);
                for (const GameEntity* ball : ballScores) {
                    meter->eCSInputSpeedMeter().Visual->ShowFromStroking(id, played.SwipeNormalizedSpeed, dumped,
                                                                         ScoreShare(*ball));
                    // Marking inside the innermost loop means that the flag is set only after
                    // values were really shown. If there is no ball score yet, the next run tries
                    // again.
                    Mark(*meter, true);
                }
            }
        }
    }
}

// Clearing ECSShowed matters as much as hiding the visual: otherwise ShowStrokes() would skip the
// player's next stroke.
void InputSpeedMeterVisibilitySystem::Hide(GameEntity& meter) const {
    meter.eCSInputSpeedMeter().Visual->ForceHide(meter.eCSInputSpeedMeter().OwnerId);
    Mark(meter, false);
}

// Places the stroke's flight time between the shortest flight possible from this point and the
// longest flight allowed. With limits of 0.8 and 2.0 seconds, a flight of 1.1 seconds is a quarter
// of the way, which gives a power of 0.75.
float InputSpeedMeterVisibilitySystem::GetNssFromStrokingWithPowerDump(const Stroke& stroke,
                                                                       const GameStateEntity& court) const {
    const auto constants = FlightConstants(1.0f, court.eCSCourtTerrain().TerminalVelocity());
    const Vector3 way = stroke.target - stroke.from;
    // The height difference is dropped, so the net is looked up along the horizontal direction of
    // the shot.
    const float netHeight = court.eCSRules().Rules->GetNetHeight({way.x, 0.0f, way.z}, stroke.from);
    // The ball's radius enters as a factor, not as an added length: a radius of 0.03 raises a net
    // height of 1.0 to 1.03.
    const float soonest = GetContextMinTimeToLand(constants, stroke.from, stroke.target, stroke.maxShotSpeed,
                                                  (1.0f + config.Parameters.BallRadius()) * netHeight);
    // Only the starting height and the vertical speed decide when the ball lands.
    const float timeToLand = TrajectoryMath::GetTimeToReachTheGround(constants, stroke.from.y, stroke.velocity.y);
    return 1.0f - Platform::Mathf::InverseLerp(soonest, maxTimeToLand, timeToLand);
}

ECSInputSpeedMeterSystems::ECSInputSpeedMeterSystems(const GameRemoteConfig& remoteConfig, Contexts& contexts,
                                                     const GameConfig& config)
    : Feature("Input Speed Meter Visual Systems") {
    Add<InputSpeedMeterVisibilitySystem>(remoteConfig, contexts.game(), contexts.gameState(), config);
}

InputSpeedMeterPositionAndScaleSystem::InputSpeedMeterPositionAndScaleSystem(GameContext& game)
    : game(game),
      meters(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSInputSpeedMeter, GameMatcher::ECSRootTransform,
                                                    GameMatcher::ECSVisible)))),
      cameras(game.GetGroup(GameMatcher::ECSGameplayCamera)) {}

void InputSpeedMeterPositionAndScaleSystem::Execute() {
    for (const GameEntity* entity : cameras) {
        const Platform::Camera& camera = entity->eCSGameplayCamera().Camera();
        for (const GameEntity* meter : meters) {
            const ECSInputSpeedMeterComponent& shown = meter->eCSInputSpeedMeter();
            for (const GameEntity* player : game.GetEntitiesWithECSPlayer(shown.OwnerId)) {
                const auto& attributes = player->eCSGameplayAttributes();
                // Uses the position of the drawn character, so the gauge stays beside what is seen
                // on the screen.
                const MeterPlace place =
                    PlaceMeter(camera, {player->eCSCharacterVisual().Visual->Object().transform.Position(),
                                        attributes.Height(), attributes.Reach()});
                shown.Visual->SetScale(place.scale);
                meter->eCSRootTransform().Transform->transform.SetPosition(place.position);
            }
        }
    }
}

// Works in the plane that faces the camera at the player's depth: puts the gauge beside the
// player, then pushes it back inside the view. The distance must be more than 1 metre, because the
// logarithm at the end is 0 there and negative below.
MeterPlace PlaceMeter(const Platform::Camera& camera, const MeterOwner& owner) {
    // Height and Width are the gauge's size in its own units. At a distance of 17 metres (Shrinking) from the camera,
    // the gauge takes up 5% (HeightRatio) of the screen's height. Gauges that are farther away look smaller, but not as
    // small as perspective would make them.
    constexpr float Height = 2.56f, Width = 1.12f, HeightRatio = 0.05f, Shrinking = 17.0f;
    // The limits of the distance between a player and the gauge. Gap is the smallest distance, in metres. Reach is the
    // largest distance, as a multiple of the player's reach.
    constexpr float Reach = 1.1f, Gap = 0.3f;

    const Platform::Transform& eye = camera.Object().transform;
    const Vector3 forward = eye.Forward(), right = eye.Right(), up = eye.Up();
    // This is the depth along the view direction, not the straight distance, because the size of
    // the visible area depends on depth alone.
    const float distance = std::abs(Dot(owner.position - eye.Position(), forward));
    const float viewHeight = 2.0f * distance * std::tan(0.5f * camera.fieldOfView * Platform::Mathf::Deg2Rad);
    const float viewWidth = viewHeight * camera.Aspect();
    // Metres per gauge unit. With a 60 degree field of view at 17 metres, the view is about 19.6
    // metres high, so the gauge is about 0.98 metres high and a unit is about 0.38.
    const float unit = viewHeight * HeightRatio / Height;
    const float half = 0.5f * Height * unit, halfWidth = 0.5f * Width * unit;

    // The gap widens as the gauge gets tall compared with the player. A gauge of 0.9 metres beside
    // a player of 1.8 metres gives 0.5; with a reach of 1.0, the space between them is 0.3 + 0.8 *
    // 0.5 = 0.7 metres.
    const float closeness = Platform::Mathf::Clamp01(Height * unit / owner.height);
    const float aside = halfWidth + (Reach * owner.reach - Gap) * closeness + Gap;
    // The position is the gauge's centre: to the player's left as seen by the camera, and raised
    // by half its height so that its lower edge is level with the player's position.
    Vector3 position = owner.position - aside * right + half * up;

    const Vector3 middle = eye.Position() + distance * forward;
    // Moves the position along a unit axis by exactly the overshoot. With a limit of 5 and a half
    // size of 0.5, a centre at -4.8 reaches -5.3 and moves to -4.5. The second check measures
    // again after the first move, so the upper limit wins if both can't be met.
    const auto keepWithin = [&](Vector3 axis, float size, float limit) {
        const float from = Dot(position - middle, axis) - size;
        if (from < -limit) position += axis * (-limit - from);
        const float to = Dot(position - middle, axis) + size;
        if (to > limit) position += axis * (limit - to);
    };
    keepWithin(up, half, 0.5f * viewHeight);
    keepWithin(right, halfWidth, 0.5f * viewWidth);

    // The unit grows in proportion to the distance, so dividing by the distance leaves a scale
    // that grows only with the logarithm. At 17 metres the scale equals the unit; at 34 metres it
    // is about 1.24 times as large, so the gauge looks about 0.62 times as tall.
    const double logarithm = std::log(static_cast<double>(distance)) / std::log(static_cast<double>(Shrinking));
    return {position, Shrinking * static_cast<float>(logarithm) * unit / distance};
}

}  // namespace Gameplay
