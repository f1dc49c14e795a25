/*
 * Copies the stamina components of the players to the views in every run, and places the bars that
 * have a root transform above the players' feet. All loops are nested in the one over the cameras,
 * so nothing is updated while there is no gameplay camera. The views get the limits first, then
 * the current value, and the handicap last.
 */
#include "court/hud/stamina/ECSStaminaVisualSystem.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "court/hud/stamina/IECSStaminaView.h"
#include "court/presentation/cameras/ICamera.h"
#include "court/presentation/characters/CharacterVisual.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/movement.h"
#include "stage/rendering/Camera.h"

namespace Gameplay {

using Platform::Vector3;

namespace {

constexpr float BarHeight = 0.22f;  // in metres

// Returns a position for the bar just above `point`. If the bar would be off-screen there, moves it to the upper or
// lower edge of the screen.
Vector3 PlaceBar(const Platform::Camera& camera, Vector3 point) {
    const Platform::Transform& eye = camera.Object().transform;
    const Vector3 forward = eye.Forward(), up = eye.Up();
    // The distance along the viewing direction, not the straight line to the point, because the
    // visible height depends only on this depth.
    const float depth = std::abs(Dot(point - eye.Position(), forward));
    // `fieldOfView` is the full vertical angle in degrees, so dividing by 360 halves it and
    // converts it to radians. At 60 degrees and a depth of 10 m, halfView is about 5.77 m.
    const float halfView = depth * std::tan(camera.fieldOfView * std::numbers::pi_v<float> / 360.0f);
    constexpr float halfBar = 0.5f * BarHeight;
    const Vector3 middle = eye.Position() + forward * depth;
    // How far the bar's centre would be above the middle of the screen, or below it if negative.
    const float height = Dot(point + up * halfBar - middle, up);
    const float room = std::max(0.0f, halfView - halfBar);  // 0 if the camera is too close for the bar to fit
    // On screen, clamping changes nothing and the bar moves up by half its height. With the
    // numbers above, room is 5.66 m. For a point 6 m below the middle, height is -5.89, and the
    // bar moves up by 0.11 - 5.66 + 5.89 = 0.34 m, which puts its centre exactly 5.66 m below the
    // middle.
    return point + up * (halfBar + std::clamp(height, -room, room) - height);
}

void ShowHome(const GameEntity& player, IECSStaminaView& view) {
    const ECSStaminaComponent& stamina = player.eCSStamina();
    view.SetupHome(stamina.MaxValue, player.eCSStaminaBuff().Multiplier, stamina.RallyValue);
    view.SetHomeStamina(stamina.CurrentValue);
    if (player.hasECSMovementHandicap()) view.SetHomeHandicap();
}

void ShowAway(const GameEntity& player, IECSStaminaView& view) {
    const ECSStaminaComponent& stamina = player.eCSStamina();
    view.SetupAway(stamina.MaxValue, player.eCSStaminaBuff().Multiplier, stamina.RallyValue);
    view.SetAwayStamina(stamina.CurrentValue);
    if (player.hasECSMovementHandicap()) view.SetAwayHandicap();
}

void Place(const GameEntity& bar, const GameEntity& player, const GameEntity& camera) {
    // Scoreboards have no root transform: they get their values but aren't moved.
    if (!bar.hasECSRootTransform()) return;
    const ICamera& rig = *camera.eCSGameplayCamera().Interface;
    const Vector3 feet = player.eCSCharacterVisual().Visual->FootSpine().transform.Position();
    Platform::SceneObject& root = *bar.eCSRootTransform().Transform;
    // The bar is visible only while the camera is at rest.
    root.SetActive(rig.IsAtRest());
    root.transform.SetPosition(PlaceBar(rig.Camera(), feet));
}

}  // namespace

// ECSCameraAnchor separates the players and also the bars. The two conditions must match, or a bar
// would show the stamina of the wrong player.
ECSStaminaVisualSystem::ECSStaminaVisualSystem(GameContext& game)
    : players(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSCameraAnchor,
                                               GameMatcher::ECSStamina, GameMatcher::ECSStaminaBuff))),
      opponents(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSStamina, GameMatcher::ECSStaminaBuff)
                            .NoneOf(GameMatcher::ECSCameraAnchor))),
      cameras(game.GetGroup(GameMatcher::ECSGameplayCamera)),
      ownBars(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSStaminaVisual, GameMatcher::ECSCameraAnchor))),
      otherBars(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSStaminaVisual).NoneOf(GameMatcher::ECSCameraAnchor))),
      scoreboards(
          game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSStaminaVisual).NoneOf(GameMatcher::ECSRootTransform))) {}

void ECSStaminaVisualSystem::Execute() {
    for (const GameEntity* camera : cameras) {
        for (const GameEntity* player : players) {
            for (const GameEntity* bar : ownBars) {
                ShowHome(*player, *bar->eCSStaminaVisual().View);
                Place(*bar, *player, *camera);
            }
            // These views show both players. They get the home values here, and the away values in
            // the loop over otherBars.
            for (const GameEntity* board : scoreboards) ShowHome(*player, *board->eCSStaminaVisual().View);
        }
        for (const GameEntity* player : opponents) {
            for (const GameEntity* bar : otherBars) {
                ShowAway(*player, *bar->eCSStaminaVisual().View);
                Place(*bar, *player, *camera);
            }
        }
    }
}

}  // namespace Gameplay
