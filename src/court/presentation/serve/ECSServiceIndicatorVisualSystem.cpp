/*
 * Updates every service sign on each call, from the state of the cameras and the position of the
 * server. A sign is active only while there is a matching server and no gameplay camera is moving.
 */
#include "court/presentation/serve/ECSServiceIndicatorVisualSystem.h"

#include "court/presentation/cameras/ICamera.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

ECSServiceIndicatorVisualSystem::ECSServiceIndicatorVisualSystem(GameContext& game)
    // Exclude a player who has already hit the ball, because they keep the ECSServer component until the serve has
    // turned out to be good.
    : servers(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSServer, GameMatcher::ECSRootTransform).NoneOf(GameMatcher::ECSStroker))),
      indicators(game.GetGroup(GameMatcher::ECSServiceIndicatorVisual)),
      cameras(game.GetGroup(GameMatcher::ECSGameplayCamera)) {}

void ECSServiceIndicatorVisualSystem::Execute() {
    constexpr float Height = 2.0f;
    bool isReadable = true;
    // A single moving camera is enough to hide the signs. Without any camera, isReadable stays
    // true.
    for (const GameEntity* camera : cameras) isReadable &= camera->eCSGameplayCamera().Interface->IsAtRest();
    for (const GameEntity* indicator : indicators) {
        Platform::SceneObject& sign = *indicator->eCSServiceIndicatorVisual().Visual;
        sign.SetActive(isReadable && !servers.Empty());
        // Without a server, the sign keeps its old position, but it has just been deactivated.
        // Only x and z come from the player, so the sign stays at the same height if the root
        // moves up or down.
        for (const GameEntity* server : servers) {
            const Platform::Vector3 place = server->eCSRootTransform().Transform->transform.Position();
            sign.transform.SetPosition({place.x, Height, place.z});
        }
    }
}

}  // namespace Gameplay
