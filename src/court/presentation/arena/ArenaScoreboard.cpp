#include "court/presentation/arena/ArenaScoreboard.h"

#include "court/presentation/arena/ECSSpeedVisualSystem.h"
#include "court/presentation/arena/ScoreVisualController.h"
#include "ecs/generated/components/hud.h"
#include "stage/Stage.h"
#include "stage/ui/templates/WideForm.h"

namespace Gameplay {

void AddArenaScoreboard(MatchPresentation& match) {
    Platform::SceneObject* arena = match.belongings.services.engine.scenes.FindWithTag("GameplayArena");
    match.contexts.game().CreateEntity()->AddECSScoreVisual(arena ? ScoreboardOf(*arena) : nullptr);
    match.rows.Add<ECSSpeedVisualSystem>(match.contexts.game());
}

void HideNumbersBehindScores(MatchPresentation& match) {
    const bool isWide = Platform::WideForm::IsWide(Platform::Stage::Of(match.belongings.services.engine)->screen);
    for (const GameEntity* arena : match.contexts.game().GetGroup(GameMatcher::ECSScoreVisual)) {
        if (const auto& board = arena->eCSScoreVisual().Visual) board->SetNumbersShown(isWide);
    }
}

}  // namespace Gameplay
