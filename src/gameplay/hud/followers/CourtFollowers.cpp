/*
 * Adds the system that follows the players and the one for official reviews to the rows of a
 * match. The stage must exist before, since the first of them works with its screen.
 */
#include "gameplay/hud/followers/CourtFollowers.h"

#include "gameplay/hud/followers/ECSFollowPlayerVisualSystem.h"
#include "gameplay/hud/review/ECSOfficialReviewVisualSystem.h"
#include "platform/stage/Stage.h"

namespace Gameplay {

void AddCourtFollowers(MatchPresentation& match) {
    const Platform::Stage& stage = *Platform::Stage::Of(match.belongings.services.engine);
    match.rows.Add<ECSFollowPlayerVisualSystem>(match.contexts.game(), stage.screen);
    match.rows.Add<ECSOfficialReviewVisualSystem>(match.contexts.game(), match.contexts.gameState());
}

}  // namespace Gameplay
