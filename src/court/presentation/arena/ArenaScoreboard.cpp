#include "court/presentation/arena/ArenaScoreboard.h"

#include "court/presentation/ArrangeForWindow.h"
#include "court/presentation/arena/ECSSpeedVisualSystem.h"
#include "court/presentation/arena/ScoreVisualController.h"
#include "ecs/generated/components/hud.h"

namespace Gameplay {

void AddArenaScoreboard(MatchPresentation& match) {
    Platform::SceneObject* arena = match.belongings.services.engine.scenes.FindWithTag("GameplayArena");
    match.contexts.game().CreateEntity()->AddECSScoreVisual(arena ? ScoreboardOf(*arena) : nullptr);
    match.rows.Add<ECSSpeedVisualSystem>(match.contexts.game());
}

void HideNumbersBehindScores(MatchPresentation& match) {
    ArrangeForWindow(match.belongings,
                     [&arenas = match.contexts.game().GetGroup(GameMatcher::ECSScoreVisual)](bool isWide) {
                         for (const GameEntity* arena : arenas) {
                             if (const auto& board = arena->eCSScoreVisual().Visual) board->SetNumbersShown(isWide);
                         }
                     });
}

}  // namespace Gameplay
