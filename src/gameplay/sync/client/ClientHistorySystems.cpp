#include "gameplay/sync/client/ClientHistorySystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "gameplay/sync/state/EntityNetworkSerializer.h"
#include "gameplay/sync/state/StateComparison.h"

namespace Gameplay {

namespace {

// Returns true if the ball's flight differs from the one in the snapshot.
bool HasNewFlight(const HistoryEntity& snapshot, const GameEntity& ball) {
    if (!snapshot.hasECSFlightState() || !ball.hasECSFlightState()) {
        return snapshot.hasECSFlightState() != ball.hasECSFlightState();
    }
    const ECSFlightStateComponent& before = snapshot.eCSFlightState();
    const ECSFlightStateComponent& now = ball.eCSFlightState();
    return !ApproximatelyVector(before.InitialPosition, now.InitialPosition) ||
           !ApproximatelyVector(before.InitialVelocity, now.InitialVelocity);
}

void ForgetSnapshots(const Ecs::EntitySet<HistoryEntity>& snapshots, const GameEntity& entity, int32_t lastTick) {
    for (HistoryEntity* snapshot : snapshots) {
        if (entity.hasECSFastForward() || snapshot->eCSClock().Tick <= lastTick) snapshot->Destroy();
    }
}

}  // namespace

ECSBallHistoryWriterSystem::ECSBallHistoryWriterSystem(GameContext& game, HistoryContext& history)
    : history(history), balls(Needs(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSBall, GameMatcher::ECSLocal)))) {}

void ECSBallHistoryWriterSystem::Execute() {
    for (GameEntity* ball : balls) {
        const HistoryEntity* newest = nullptr;
        for (const HistoryEntity* snapshot : history.GetEntitiesWithECSBall(ball->eCSBall().Id)) {
            if (!newest || snapshot->eCSClock().Tick >= newest->eCSClock().Tick) newest = snapshot;
        }
        if (!newest || HasNewFlight(*newest, *ball)) {
            EntityNetworkSerializer::Overwrite(*history.CreateEntity(), *ball);
        }
    }
}

ECSPlayerHistoryWriterSystem::ECSPlayerHistoryWriterSystem(GameContext& game, HistoryContext& history,
                                                           InputContext& input)
    : history(history),
      input(input),
      players(Needs(game.GetGroup(
          GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSLocal, GameMatcher::ECSClockable)))) {}

void ECSPlayerHistoryWriterSystem::Execute() {
    for (GameEntity* player : players) {
        if (KeepHistory(*player)) EntityNetworkSerializer::Overwrite(*history.CreateEntity(), *player);
    }
}

bool ECSPlayerHistoryWriterSystem::KeepHistory(const GameEntity& player) const {
    using Counted =
        KindList<MoveKind, StrokeKind, ThrowKind, ReceiveBallKind, TimeToOpponentStrikeKind, EmojiKind, ForfeitKind>;
    bool keep = false;
    Counted::ForEach(
        [&]<class Kind>() { keep = keep || !input.GetEntitiesWith(Kind::input, player.eCSPlayer().Id).Empty(); });
    return keep;
}

ECSClientInputHistoryWriterSystem::ECSClientInputHistoryWriterSystem(HistoryContext& history, InputContext& input)
    : history(history), inputs(input, []<class Kind>() { return InputMatcher::AllOf(Kind::input); }) {}

void ECSClientInputHistoryWriterSystem::Execute() {
    using InOrder = KindList<MoveKind, StrokeKind, NoStrokeKind, ThrowKind, ReceiveBallKind, EmojiKind, ForfeitKind,
                             TimeToOpponentStrikeKind>;
    InOrder::ForEach([&]<class Kind>() {
        using Input = typename Kind::Input;
        for (const InputEntity* entity : inputs.Of<Kind>()) {
            const Input& made = ComponentOf<Input>(*entity, Kind::input);
            HistoryEntity* record = history.CreateEntity();
            record->AddECSClock(made.SimulationTick);
            AddCopy<Input>(*record, Kind::recorded, made);
        }
    });
}

ECSClientHistoryWriterSystems::ECSClientHistoryWriterSystems(Contexts& contexts) : Feature("Client History Systems") {
    Add<ECSBallHistoryWriterSystem>(contexts.game(), contexts.history());
    Add<ECSPlayerHistoryWriterSystem>(contexts.game(), contexts.history(), contexts.input());
    Add<ECSClientInputHistoryWriterSystem>(contexts.history(), contexts.input());
}

ECSClientHistoryCleanupSystem::ECSClientHistoryCleanupSystem(GameContext& game, HistoryContext& history,
                                                             RemoteStateContext& remoteState)
    : game(game),
      history(history),
      playerStates(remoteState.GetGroup(
          RemoteStateMatcher::AllOf(RemoteStateMatcher::ECSProcessed, RemoteStateMatcher::ECSPlayer))),
      ballStates(remoteState.GetGroup(
          RemoteStateMatcher::AllOf(RemoteStateMatcher::ECSProcessed, RemoteStateMatcher::ECSBall))),
      recordedInputs(history.GetGroup(HistoryMatcher::AnyOf(
          HistoryMatcher::ECSMoveInput, HistoryMatcher::ECSStrokeInput, HistoryMatcher::ECSNoStrokeInput,
          HistoryMatcher::ECSThrowInput, HistoryMatcher::ECSReceiveBallInput, HistoryMatcher::ECSEmojiInput,
          HistoryMatcher::ECSForfeitInput, HistoryMatcher::ECSTimeToOpponentStrikeInput))) {}

void ECSClientHistoryCleanupSystem::Execute() {
    for (RemoteStateEntity* state : playerStates) {
        const int32_t playerId = state->eCSPlayer().Id;
        const int32_t tick = state->eCSClock().Tick;
        for (GameEntity* player : game.GetEntitiesWithECSPlayer(playerId)) {
            ForgetSnapshots(history.GetEntitiesWithECSPlayer(playerId), *player, tick);
            ForgetInputs(playerId, tick, state->isECSWipeout());
        }
    }
    for (RemoteStateEntity* state : ballStates) {
        const int32_t ballId = state->eCSBall().Id;
        for (GameEntity* ball : game.GetEntitiesWithECSBall(ballId)) {
            ForgetSnapshots(history.GetEntitiesWithECSBall(ballId), *ball, state->eCSClock().Tick);
        }
    }
}

void ECSClientHistoryCleanupSystem::ForgetInputs(int32_t playerId, int32_t lastTick, bool ofEverybody) {
    for (HistoryEntity* record : recordedInputs) {
        bool settled = ofEverybody;
        AllInputKinds::ForEach([&]<class Kind>() {
            if (!record->HasComponent(Kind::recorded.index)) return;
            const auto& made = ComponentOf<typename Kind::Input>(*record, Kind::recorded);
            settled = settled || (made.OwnerId == playerId && made.SimulationTick <= lastTick);
        });
        if (settled) record->Destroy();
    }
}

}  // namespace Gameplay
