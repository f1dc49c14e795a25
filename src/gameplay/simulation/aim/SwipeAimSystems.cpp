/*
 * Turns a touch gesture into an aim on the court. A touch or swipe adds an ECSAim component, which
 * the swipe system then updates in every step from the swipe's buffer, until the end of a touch or
 * a timeout removes it. The swipe's screen points become ground points by casting camera rays onto
 * the plane y = 0.
 */
#include "gameplay/simulation/aim/SwipeAimSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "gameplay/simulation/geometry/GeometryUtil.h"
#include "gameplay/simulation/tuning/SwipeTimeGameplayParametersAsset.h"

namespace Gameplay {

using Platform::Vector2;
using Platform::Vector3;

// Follows the camera ray down to the ground. For example, from a height of 10 with direction.y =
// -0.5, the ground is at distance 20. Returns a default Vector3 if the ray is horizontal, points
// away from the ground or goes farther than maxDistance.
Vector3 GroundPoint(const IScreenProjection& camera, Vector2 screenPoint, float maxDistance) {
    const auto [origin, direction] = camera.ScreenPointToRay(screenPoint);
    if (direction.y == 0.0f) return {};
    const float distance = -origin.y / direction.y;
    // Written as a negated comparison so that NaN is rejected too.
    if (!(distance > 0.0f) || distance > maxDistance) return {};
    const Vector3 point = origin + direction * distance;
    return {point.x, 0.0f, point.z};
}

// For example, on a screen 100 wide, a swipe from (50, 100) to (-50, 200) is cut at the left edge,
// at (0, 150). The sides are checked first, so an end beyond a corner is cut at the left or right
// edge. An end exactly on an edge counts as inside.
Vector2 CorrectDirection(Vector2 start, Vector2 end, Vector2 screenSize) {
    const auto [width, height] = screenSize;
    GeometryUtil::Edge edge;
    if (end.x < 0.0f) {
        edge = {{0.0f, 0.0f}, {0.0f, height}};
    } else if (end.x > width) {
        edge = {{width, 0.0f}, {width, height}};
    } else if (end.y < 0.0f) {
        edge = {{0.0f, 0.0f}, {width, 0.0f}};
    } else if (end.y > height) {
        edge = {{0.0f, height}, {width, height}};
    } else {
        return end;
    }
    // If the player's character is outside the screen, the swipe might not cross the edge of the screen. In this case,
    // return the swipe's original end.
    return GeometryUtil::LineLineIntersection(start, end, edge.from, edge.to).value_or(end);
}

ECSStartAimSystem::ECSStartAimSystem(GameContext& game, InputContext& input)
    : players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSLocalPlayer)
                                .AnyOf(GameMatcher::ECSServer, GameMatcher::ECSReceiver)
                                .NoneOf(GameMatcher::ECSAim))),
      swipes(game.GetGroup(GameMatcher::ECSSwipe)),
      newTouches(input.GetGroup(InputMatcher::ECSTouchBegan)) {}

void ECSStartAimSystem::Execute() {
    // A swipe that is already under way counts too, so a player who becomes the server or receiver
    // in the middle of a swipe can still aim with it.
    if (newTouches.Empty() && swipes.Empty()) return;
    for (GameEntity* player : players) player->AddECSAim({});
}

ECSSwipeAimSystem::ECSSwipeAimSystem(SwipeTimeGameplayParametersAsset& parameters, const IScreenProjection& camera,
                                     const ITouchScreen& screen, GameContext& game)
    : parameters(parameters),
      camera(camera),
      screen(screen),
      swipes(game.GetGroup(GameMatcher::ECSSwipe)),
      players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSTeam, GameMatcher::ECSAim, GameMatcher::ECSSwipeTime,
                                               GameMatcher::ECSGameplayAttributes, GameMatcher::ECSStrokeContact))) {}

void ECSSwipeAimSystem::Execute() {
    parameters.SetScreenDpi(screen.Dpi());
    for (const GameEntity* swipe : swipes) {
        for (const GameEntity* player : players) Update(*player, swipe->eCSSwipe().Buffer);
    }
}

void ECSSwipeAimSystem::Update(const GameEntity& player, const ECSSwipeBuffer& swipe) const {
    const Vector2 screenSize = screen.Size();
    const Vector2 way = swipe.GetSwipeVector();
    // Only x comes from the character. With the character at x = 300, a swipe from (500, 200) to
    // (600, 700) becomes one from (300, 200) to (400, 700).
    const Vector2 start{camera.WorldToScreenPoint(player.eCSPosition().Position).x, swipe.GetFirstPoint().y};
    const Vector2 end = CorrectDirection(start, start + way, screenSize);

    ECSAimComponent& aim = player.eCSAim();
    aim.AimDirection = GroundPoint(camera, end) - GroundPoint(camera, start);
    // Uses the full swipe rather than the corrected end, so cutting the swipe at the edge of the
    // screen changes the direction but not the length.
    aim.SwipeLength = parameters.LengthNormalizationWithSwipeLength(way.Magnitude(), screenSize.x, screenSize.y);
    aim.SwipeSpeed = swipe.GetSwipeTime();
}

ECSAimCleanupSystem::ECSAimCleanupSystem(GameContext& game, InputContext& input)
    : aiming(game.GetGroup(GameMatcher::ECSAim)),
      tooLate(game.GetGroup(GameMatcher::ECSStrokeInputTimeout)),
      endedTouches(input.GetGroup(InputMatcher::ECSTouchEnded)) {}

void ECSAimCleanupSystem::Execute() {
    // One ended touch or one timeout is enough to remove the aim of all aiming players.
    if (endedTouches.Empty() && tooLate.Empty()) return;
    for (GameEntity* player : aiming) {
        player->RemoveECSAim();
        if (player->hasECSAimTargetMetadata()) player->RemoveECSAimTargetMetadata();
    }
}

}  // namespace Gameplay
