#include "gameplay/sync/client/RallyOutcome.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/rules.h"

namespace Gameplay {

void WriteRallyOutcome(const ECSGameStateRemoteStateComponent& record, GameStateEntity& gameState) {
    // Change an existing point in place, so that observers are notified only when a point is added or removed.
    if (!record.Point) {
        if (gameState.hasECSPoint()) gameState.RemoveECSPoint();
    } else if (gameState.hasECSPoint()) {
        gameState.eCSPoint().ScoringTeam = record.ScoringTeam;
    } else {
        gameState.AddECSPoint(record.ScoringTeam);
    }
    gameState.setECSFault(record.Fault);
    gameState.setECSLet(record.Let && !record.RetryServe);
    gameState.setECSOfficialReview(record.OfficialReview);
    gameState.setECSNoReview(record.NoReview);
    gameState.setECSIntermission(record.Intermission);
    if (record.GameEnded) {
        gameState.ReplaceECSEndGame(record.WinnerTeam, record.ForfeitIds);
    } else if (gameState.hasECSEndGame()) {
        gameState.RemoveECSEndGame();
    }
}

}  // namespace Gameplay
