#include "gameplay/presentation/arena/ArenaScoreboard.h"

#include "ecs/generated/components/hud.h"
#include "gameplay/presentation/arena/ECSSpeedVisualSystem.h"
#include "gameplay/presentation/arena/ScoreVisualController.h"

namespace Gameplay {

void AddArenaScoreboard(MatchPresentation& match) {
    Platform::SceneObject* arena = match.belongings.services.engine.scenes.FindWithTag("GameplayArena");
    match.contexts.game().CreateEntity()->AddECSScoreVisual(arena ? ScoreboardOf(*arena) : nullptr);
    match.rows.Add<ECSSpeedVisualSystem>(match.contexts.game());
}

}  // namespace Gameplay
