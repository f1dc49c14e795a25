/*
 * Ties the arena's scoreboard to a match: one function puts it on a new entity and adds the row
 * that deals with speed, the other goes through such entities later to switch the numbers.
 */
#include "gameplay/presentation/arena/ArenaScoreboard.h"

#include "ecs/generated/components/hud.h"
#include "gameplay/presentation/arena/ECSSpeedVisualSystem.h"
#include "gameplay/presentation/arena/ScoreVisualController.h"
#include "platform/stage/Stage.h"
#include "platform/stage/ui/templates/WideForm.h"

namespace Gameplay {

void AddArenaScoreboard(MatchPresentation& match) {
    Platform::SceneObject* arena = match.belongings.services.engine.scenes.FindWithTag("GameplayArena");
    // An arena without the tag still gets its entity, with a null scoreboard, which is why the
    // loop below tests each one.
    match.contexts.game().CreateEntity()->AddECSScoreVisual(arena ? ScoreboardOf(*arena) : nullptr);
    match.rows.Add<ECSSpeedVisualSystem>(match.contexts.game());
}

void HideNumbersBehindScores(MatchPresentation& match) {
    // Numbers stay on a wide screen and go on others.
    const bool isWide = Platform::WideForm::IsWide(Platform::Stage::Of(match.belongings.services.engine)->screen);
    for (const GameEntity* arena : match.contexts.game().GetGroup(GameMatcher::ECSScoreVisual)) {
        if (const auto& board = arena->eCSScoreVisual().Visual) board->SetNumbersShown(isWide);
    }
}

}  // namespace Gameplay
