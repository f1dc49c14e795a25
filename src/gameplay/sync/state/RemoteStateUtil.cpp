#include "gameplay/sync/state/RemoteStateUtil.h"

#include "ecs/generated/GameStateContext.h"
#include "ecs/generated/components/core.h"

namespace Gameplay::RemoteStateUtil {

ECSGameStateRemoteStateComponent CreateGameStateRemoteState(const GameStateEntity& entity) {
    ECSGameStateRemoteStateComponent record;
    record.SimulationTick = entity.eCSClock().Tick;
    if ((record.Serve = entity.hasECSServe())) {
        record.ServeServerId = entity.eCSServe().ServerId;
        record.ServeDuration = entity.eCSServe().TicksDuration;
    }
    if ((record.Point = entity.hasECSPoint())) record.ScoringTeam = entity.eCSPoint().ScoringTeam;
    record.Fault = entity.isECSFault();
    record.Let = entity.isECSLet() || (entity.hasECSRetryServe() && entity.eCSRetryServe().IsLet);
    record.OfficialReview = entity.isECSOfficialReview();
    record.NoReview = entity.isECSNoReview();
    record.Intermission = entity.isECSIntermission();
    record.Cleared = entity.isECSCleared();
    if ((record.GameEnded = entity.hasECSEndGame())) {
        record.WinnerTeam = entity.eCSEndGame().Winner;
        record.ForfeitIds = entity.eCSEndGame().Forfeiters;
    }
    record.Rally = entity.eCSRallyCounter().Rally;
    record.RetryServe = entity.hasECSRetryServe();
    record.ServingTimesTried = record.RetryServe ? entity.eCSRetryServe().TimesTried : -1;
    record.StartRally = entity.hasECSStartRally();
    record.ServerId = record.StartRally ? entity.eCSStartRally().ServerId : -1;
    record.ScoreTeamA = entity.eCSScore().ScoreTeamA;
    record.ScoreTeamB = entity.eCSScore().ScoreTeamB;
    if ((record.FixedTimer = entity.hasECSFixedTimer())) record.TimerTicks = entity.eCSFixedTimer().Ticks;
    return record;
}

}  // namespace Gameplay::RemoteStateUtil
