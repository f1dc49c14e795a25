#include "court/hud/followers/ECSFollowPlayerVisualSystem.h"

#include <algorithm>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/hud.h"
#include "platform/scene/SceneObject.h"
#include "stage/rendering/Camera.h"
#include "stage/ui/layout/RectTransform.h"
#include "stage/window/Screen.h"

namespace Gameplay {

using Platform::Vector2;

ECSFollowPlayerVisualSystem::ECSFollowPlayerVisualSystem(GameContext& game, const Platform::Screen& screen)
    : game(game),
      screen(screen),
      followers(game.GetGroup(GameMatcher::ECSFollowPlayer)),
      cameras(game.GetGroup(GameMatcher::ECSGameplayCamera)) {}

void ECSFollowPlayerVisualSystem::Execute() {
    constexpr float Glide = 0.6f;  // fraction of the remaining distance per frame
    for (GameEntity* follower : followers) {
        ECSFollowPlayerComponent& follow = follower->eCSFollowPlayer();
        const GameEntity& player = *game.GetEntitiesWithECSPlayer(follow.PlayerId).SingleEntity();
        auto* element = follow.Visual->Get<Platform::RectTransform>();
        for (const GameEntity* camera : cameras) {
            const Platform::Vector3 seen =
                camera->eCSGameplayCamera().Camera().WorldToScreenPoint(player.eCSPosition().Position);
            // Calculate the position relative to the centre of the canvas, and keep the element between the left and
            // right edges of the canvas.
            const Vector2 canvas = follow.CanvasRectTransform->Size();
            const float farthest = std::max(0.5f * (canvas.x - element->Size().x), 0.0f);
            const float x = canvas.x * (seen.x / static_cast<float>(screen.Width()) - 0.5f) + follow.Offset.x;
            const Vector2 target{std::clamp(x, -farthest, farthest),
                                 canvas.y * (seen.y / static_cast<float>(screen.Height()) - 0.5f) + follow.Offset.y};
            const Vector2 now = element->AnchoredPosition();
            element->SetAnchoredPosition(now + (target - now) * (follow.Lerp ? Glide : 1.0f));
            follow.Lerp = true;
        }
    }
}

}  // namespace Gameplay
