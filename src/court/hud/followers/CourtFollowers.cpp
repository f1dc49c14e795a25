#include "court/hud/followers/CourtFollowers.h"

#include "court/hud/followers/ECSFollowPlayerVisualSystem.h"
#include "court/hud/review/ECSOfficialReviewVisualSystem.h"
#include "stage/Stage.h"

namespace Gameplay {

void AddCourtFollowers(MatchPresentation& match) {
    const Platform::Stage& stage = *Platform::Stage::Of(match.belongings.services.engine);
    match.rows.Add<ECSFollowPlayerVisualSystem>(match.contexts.game(), stage.screen);
    match.rows.Add<ECSOfficialReviewVisualSystem>(match.contexts.game(), match.contexts.gameState());
}

}  // namespace Gameplay
