#include "gameplay/sync/client/ECSGameStateClientSystem.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/sync/InputKinds.h"
#include "gameplay/sync/client/RallyOutcome.h"

namespace Gameplay {

namespace {

using Record = ECSGameStateRemoteStateComponent;

}  // namespace

ECSGameStateClientSystem::ECSGameStateClientSystem(IMatchStateClient& client, GameStateContext& gameState,
                                                   RemoteStateContext& remoteState)
    : inbox(remoteState),
      gameStates(
          gameState.GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSGameState, GameStateMatcher::ECSScore))),
      records(remoteState.GetGroup(RemoteStateMatcher::ECSGameStateRemoteState)) {
    client.OnGameStateChange(inbox.Receive([](RemoteStateContext& received, const Record& record) {
        AddCopy<Record>(*received.CreateEntity(), RemoteStateMatcher::ECSGameStateRemoteState, record);
    }));
}

void ECSGameStateClientSystem::Execute() {
    RemoteStateEntity* oldest = nullptr;
    Record record;
    for (RemoteStateEntity* entity : records) {
        if (oldest && entity->eCSGameStateRemoteState().SimulationTick >= record.SimulationTick) continue;
        oldest = entity;
        record = entity->eCSGameStateRemoteState();
    }
    if (!oldest) return;
    for (GameStateEntity* entity : gameStates) OverwriteGameState(*entity, record);
    oldest->setECSProcessed(true);
}

// Replaces ECSServe, ECSFixedTimer, ECSRallyCounter, ECSStartRally, ECSRetryServe and ECSEndGame even if they haven't
// changed, so that their observers are notified of every record.
void ECSGameStateClientSystem::OverwriteGameState(GameStateEntity& entity, const Record& record) {
    entity.eCSClock().Tick = record.SimulationTick;
    if (record.Serve) {
        entity.ReplaceECSServe(record.ServeServerId, record.ServeDuration);
    } else if (entity.hasECSServe()) {
        entity.RemoveECSServe();
    }
    if (record.FixedTimer) {
        entity.ReplaceECSFixedTimer(record.TimerTicks);
    } else if (entity.hasECSFixedTimer()) {
        entity.RemoveECSFixedTimer();
    }
    SyncFramePersistenComponents(entity, record);
    if (record.StartRally) {
        entity.ReplaceECSStartRally(record.ServerId);
    } else if (entity.hasECSStartRally()) {
        entity.RemoveECSStartRally();
    }
    if (record.RetryServe) {
        entity.ReplaceECSRetryServe(record.ServingTimesTried, record.Let);
    } else if (entity.hasECSRetryServe()) {
        entity.RemoveECSRetryServe();
    }
    SyncScoreComponent(entity, record);
}

void ECSGameStateClientSystem::SyncFramePersistenComponents(GameStateEntity& entity, const Record& record) {
    WriteRallyOutcome(record, entity);
    entity.setECSCleared(record.Cleared);
    entity.ReplaceECSRallyCounter(record.Rally);
}

void ECSGameStateClientSystem::SyncScoreComponent(GameStateEntity& entity, const Record& record) {
    ECSScoreComponent& score = entity.eCSScore();
    if (score.ScoreTeamA != record.ScoreTeamA || score.ScoreTeamB != record.ScoreTeamB) {
        entity.setECSUpdateScore(true);
    }
    score.ScoreTeamA = record.ScoreTeamA;
    score.ScoreTeamB = record.ScoreTeamB;
}

}  // namespace Gameplay
