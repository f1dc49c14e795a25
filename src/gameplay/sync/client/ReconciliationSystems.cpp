#include "gameplay/sync/client/ReconciliationSystems.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/movement.h"
#include "flight/FixedStep.h"
#include "gameplay/sync/client/ECSGameStateClientSystem.h"
#include "gameplay/sync/state/EntityNetworkSerializer.h"
#include "platform/wire/NetworkReader.h"

namespace Gameplay {

namespace {

// Creates an entity and reads the state into it. If the state is invalid, throws an exception, which makes the client
// reconnect. Before that, destroys the entity, so that the next step doesn't apply an incomplete state.
template <class Read>
RemoteStateEntity& CreateState(RemoteStateContext& remoteState, const Read& read) {
    RemoteStateEntity* entity = remoteState.CreateEntity();
    try {
        read(*entity);
        if (!entity->hasECSClock() || entity->eCSClock().Tick < 0)
            throw Platform::WireError("The state has no valid tick");
    } catch (...) {
        entity->Destroy();
        throw;
    }
    return *entity;
}

// Destroys all waiting states except `last`, which is the first state of a serve. The others are from before the serve.
// They can still have a later tick, because the match server predicts future states for clients that reconnect. If the
// client applied them after `last`, they would undo the serve.
void ForgetOthers(const Ecs::EntitySet<RemoteStateEntity>& states, const RemoteStateEntity& last) {
    for (RemoteStateEntity* state : states) {
        if (state != &last) state->Destroy();
    }
}

template <class Entity>
bool IsOwnedByAny(const Entity& ball, const Ecs::Group<GameEntity>& players) {
    if (!ball.hasECSOwner()) return false;
    for (const GameEntity* player : players) {
        if (player->eCSPlayer().Id == ball.eCSOwner().Id) return true;
    }
    return false;
}

// Returns the state with the lowest tick. If several states have this tick, returns the one that arrived first.
template <class States>
RemoteStateEntity* FindOldest(const States& states) {
    RemoteStateEntity* oldest = nullptr;
    for (RemoteStateEntity* state : states) {
        if (!oldest || state->eCSClock().Tick < oldest->eCSClock().Tick) oldest = state;
    }
    return oldest;
}

// Schedules a resimulation of the corrected entity up to `oldTick`, the tick that it had before the correction.
// Resimulates nothing if the gap is longer than a connection can stay silent. Otherwise, a wrong tick from the match
// server could freeze the client.
void SimulateAgainFrom(GameEntity& entity, int32_t oldTick) {
    constexpr float LongestSilence = 10.0f;  // in seconds
    const auto most = static_cast<int32_t>(LongestSilence / FixedStep::Seconds());
    const int64_t ticks = int64_t{oldTick} - entity.eCSClock().Tick;
    entity.AddECSFastForward(ticks < 0 || ticks > most ? 0 : static_cast<int32_t>(ticks));
}

bool HaveSameOwner(const HistoryEntity& snapshot, const RemoteStateEntity& state) {
    return snapshot.hasECSOwner() && state.hasECSOwner() && snapshot.eCSOwner().Id == state.eCSOwner().Id;
}

}  // namespace

ECSBallStateDeserializerSystem::ECSBallStateDeserializerSystem(IMatchStateClient& client,
                                                               RemoteStateContext& remoteState)
    : inbox(remoteState) {
    client.OnBallStateChange(inbox.Receive([](RemoteStateContext& states, Platform::NetworkReader& reader) {
        const RemoteStateEntity& ball =
            CreateState(states, [&](RemoteStateEntity& read) { EntityNetworkSerializer::Deserialize(read, reader); });
        if (ball.hasECSBall() && !ball.hasECSFlightState())
            ForgetOthers(states.GetEntitiesWithECSBall(ball.eCSBall().Id), ball);
    }));
}

ECSPlayerStateDeserializerSystem::ECSPlayerStateDeserializerSystem(IMatchStateClient& client,
                                                                   RemoteStateContext& remoteState)
    : inbox(remoteState) {
    client.OnPlayerStateChange(inbox.Receive([](RemoteStateContext& states, Platform::NetworkReader& reader) {
        RemoteStateEntity& player = CreateState(states, [&](RemoteStateEntity& read) {
            read.setECSWipeout(reader.ReadBool());
            EntityNetworkSerializer::Deserialize(read, reader);
        });
        if (!player.hasECSPlayer() || !player.isECSWipeout()) return;
        const auto& earlier = states.GetEntitiesWithECSPlayer(player.eCSPlayer().Id);
        for (const RemoteStateEntity* state : earlier) {
            if (state->hasECSEmoji()) player.ReplaceECSEmoji(state->eCSEmoji());  // keep the emoji in the new rally
        }
        ForgetOthers(earlier, player);
    }));
}

ECSLocalRemoteBallSystem::ECSLocalRemoteBallSystem(GameContext& game, RemoteStateContext& remoteState)
    : balls(remoteState.GetGroup(RemoteStateMatcher::ECSBall)),
      localPlayers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSLocal))) {}

void ECSLocalRemoteBallSystem::Execute() {
    for (RemoteStateEntity* ball : balls) ball->setECSLocal(IsOwnedByAny(*ball, localPlayers));
}

ECSLocalBallSystem::ECSLocalBallSystem(GameContext& game)
    : balls(game.GetGroup(GameMatcher::ECSBall)),
      localPlayers(game.GetGroup(GameMatcher::AllOf(GameMatcher::ECSPlayer, GameMatcher::ECSLocal))) {}

void ECSLocalBallSystem::Execute() {
    for (GameEntity* ball : balls) ball->setECSLocal(IsOwnedByAny(*ball, localPlayers));
}

ECSBallRemoteStateProcessSystem::ECSBallRemoteStateProcessSystem(GameContext& game, RemoteStateContext& remoteState,
                                                                 HistoryContext& history)
    : history(history),
      balls(game.GetGroup(GameMatcher::ECSBall)),
      states(
          remoteState.GetGroup(RemoteStateMatcher::AllOf(RemoteStateMatcher::ECSBall, RemoteStateMatcher::ECSClock))) {}

void ECSBallRemoteStateProcessSystem::Execute() {
    for (GameEntity* ball : balls) {
        RemoteStateEntity* state = FindOldest(states);
        if (!state) return;
        state->setECSProcessed(true);  // mark it even if it can't be applied
        ProcessRemoteState(*ball, *state);
    }
}

void ECSBallRemoteStateProcessSystem::ProcessRemoteState(GameEntity& ball, const RemoteStateEntity& state) {
    const int32_t oldTick = ball.eCSClock().Tick;
    bool matched = false;
    bool diverged = false;
    for (const HistoryEntity* snapshot : history.GetEntitiesWithECSBall(ball.eCSBall().Id)) {
        if (snapshot->eCSClock().Tick != state.eCSClock().Tick || !HaveSameOwner(*snapshot, state)) continue;
        matched = true;
        diverged = diverged || EntityNetworkSerializer::Divergents(*snapshot, state);
    }
    if (matched && !diverged) return;

    EntityNetworkSerializer::Overwrite(ball, state);
    if (ball.hasECSFastForward()) ball.RemoveECSFastForward();
    // A ball that the opponent struck isn't resimulated. It flies on from its position on the match server.
    if (diverged || state.isECSLocal()) SimulateAgainFrom(ball, oldTick);
}

ECSPlayerRemoteStateProcessSystem::ECSPlayerRemoteStateProcessSystem(
    GameContext& game, RemoteStateContext& remoteState, HistoryContext& history,
    Utils::IReceivePositionWaitTimerUtil& receivePositionWaitTimer)
    : remoteState(remoteState),
      history(history),
      receivePositionWaitTimer(receivePositionWaitTimer),
      players(game.GetGroup(GameMatcher::ECSPlayer)) {}

void ECSPlayerRemoteStateProcessSystem::Execute() {
    for (GameEntity* player : players) {
        RemoteStateEntity* state = FindOldest(remoteState.GetEntitiesWithECSPlayer(player->eCSPlayer().Id));
        if (!state) continue;
        state->setECSProcessed(true);
        ProcessRemoteState(*player, *state);
    }
}

void ECSPlayerRemoteStateProcessSystem::ProcessRemoteState(GameEntity& player, const RemoteStateEntity& state) {
    const int32_t oldTick = player.eCSClock().Tick;
    if (player.isECSCameraOpponent() && state.hasECSReceiver() && receivePositionWaitTimer.HasStarted()) {
        receivePositionWaitTimer.StopTimer();
    }
    bool matched = false;
    bool diverged = false;
    for (const HistoryEntity* snapshot : history.GetEntitiesWithECSPlayer(player.eCSPlayer().Id)) {
        if (snapshot->eCSClock().Tick != state.eCSClock().Tick) continue;
        matched = true;
        diverged = diverged || EntityNetworkSerializer::Divergents(*snapshot, state);
    }
    if (!matched || diverged) {
        EntityNetworkSerializer::Overwrite(player, state);
        if (player.hasECSFastForward()) player.RemoveECSFastForward();
        if (player.isECSLocal()) {
            // Between rallies, players see their own emoji as soon as they send it. Don't show it again when the match
            // server sends it back.
            if (state.isECSWipeout() && player.hasECSEmoji()) player.RemoveECSEmoji();
            SimulateAgainFrom(player, oldTick);
        }
    }
    if (state.isECSWipeout() && state.hasECSPosition()) {
        player.ReplaceECSResetPlayerVisual(state.eCSPosition().Position);
    }
}

ECSClientRemoteStateParserSystems::ECSClientRemoteStateParserSystems(
    IMatchStateClient& client, Contexts& contexts, Utils::IReceivePositionWaitTimerUtil& receivePositionWaitTimer)
    : Feature("Client Parser Systems") {
    Add<ECSBallStateDeserializerSystem>(client, contexts.remoteState());
    Add<ECSPlayerStateDeserializerSystem>(client, contexts.remoteState());
    Add<ECSLocalRemoteBallSystem>(contexts.game(), contexts.remoteState());
    Add<ECSBallRemoteStateProcessSystem>(contexts.game(), contexts.remoteState(), contexts.history());
    Add<ECSPlayerRemoteStateProcessSystem>(contexts.game(), contexts.remoteState(), contexts.history(),
                                           receivePositionWaitTimer);
    Add<ECSGameStateClientSystem>(client, contexts.gameState(), contexts.remoteState());
}

}  // namespace Gameplay
