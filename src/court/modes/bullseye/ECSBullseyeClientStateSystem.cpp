/*
 * Connects the network client's callbacks to the match world. Attach() registers the callbacks,
 * which then change the match's state flags or create message entities. A round or a result reuses
 * an existing entity, so that GetSingleEntity() finds at most one of each. A lost connection is
 * recorded as an entity too, and a reconnect only marks that entity, leaving the rest to other
 * systems.
 */
#include "court/modes/bullseye/ECSBullseyeClientStateSystem.h"

#include "court/hud/bullseye/UIBullseyeHUDView.h"
#include "ecs/generated/components/bullseye.h"
#include "net/client/IGameplayClient.h"
#include "net/messages/BullseyeMessages.h"
#include "net/messages/SessionMessages.h"

namespace Gameplay {

ECSBullseyeClientStateSystem::ECSBullseyeClientStateSystem(Contexts& contexts)
    : game(contexts.game()),
      matches(contexts.gameState().GetGroup(
          GameStateMatcher::AllOf(GameStateMatcher::ECSBullseyeMatchSetup, GameStateMatcher::ECSBullseyeStateCounter))),
      connections(game.GetGroup(GameMatcher::ECSBullseyeClient)),
      setups(game.GetGroup(GameMatcher::ECSBullseyeStateSetupMessage)),
      ends(game.GetGroup(GameMatcher::ECSBullseyeEndMatchMessage)),
      huds(game.GetGroup(GameMatcher::ECSBullseyeHUDView)),
      disconnections(game.GetGroup(GameMatcher::ECSBullseyeClientDisconnected)) {}

ECSBullseyeClientStateSystem::~ECSBullseyeClientStateSystem() {
    // Drop the disconnect and reconnect handlers first, because they use this object and disposing
    // the client could otherwise trigger them.
    subscriptions.clear();
    if (!clients.empty()) clients.back()->Dispose();
}

IGameplayClient& ECSBullseyeClientStateSystem::Attach(std::unique_ptr<IGameplayClient> newClient) {
    // Close the old connection before the new client gets its entity, because Disconnect() closes
    // every client that it finds in the group.
    Disconnect();
    // The reference stays valid when the vector grows, because only the pointers move and not the
    // clients.
    IGameplayClient& client = *clients.emplace_back(std::move(newClient));
    game.CreateEntity()->AddECSBullseyeClient(&client);
    client.OnJoinedMatch([this](const Server::JoinMatchMessage&) { Joined(); });
    client.OnGameStateChange([this](const Server::BullseyeGameStateMessage& round) {
        // A newer round overwrites one that hasn't been handled yet.
        GameEntity* known = setups.GetSingleEntity();
        (known ? known : game.CreateEntity())
            ->ReplaceECSBullseyeStateSetupMessage(round.Turn, round.Score, round.BallsLeft);
    });
    client.OnEndMatch([this](const Server::BullseyeEndMatchMessage& end) { Ended(end); });
    subscriptions.push_back(client.OnDisconnectedHandler.Add([this] { Lost(); }));
    subscriptions.push_back(client.OnReconnectedHandler.Add([this] {
        // A reconnect counts only if Lost() has recorded the loss before.
        if (GameEntity* disconnection = disconnections.GetSingleEntity())
            disconnection->setECSBullseyeClientReconnected(true);
    }));
    return client;
}

void ECSBullseyeClientStateSystem::Disconnect() {
    // Unsubscribe before closing, otherwise this deliberate disconnect could reach Lost() and
    // start a reconnect.
    subscriptions.clear();
    for (GameEntity* connection : connections) {
        // Get the client before destroying the entity that holds the pointer. The client itself
        // lives on in the vector.
        IGameplayClient& client = *connection->eCSBullseyeClient().Value;
        connection->Destroy();
        client.Disconnect(true);
        client.Dispose();
    }
    for (GameEntity* disconnection : disconnections) disconnection->Destroy();
    // Removing the result makes HasEnded() false again, so that a lost connection in the next
    // match is recorded.
    for (GameEntity* end : ends) end->Destroy();
}

// Joining moves a waiting match to its start, and a rejoined match to the preparation of a round.
// In any other state the message changes nothing, not even the counter.
void ECSBullseyeClientStateSystem::Joined() {
    GameStateEntity* match = matches.GetSingleEntity();
    if (!match) return;
    if (match->isECSBullseyeStateGameWaiting()) {
        match->setECSBullseyeStateGameWaiting(false);
        match->setECSBullseyeStateGameStarting(true);
    } else if (match->isECSBullseyeStateGameRejoin()) {
        if (const GameEntity* hud = huds.GetSingleEntity()) hud->eCSBullseyeHUDView().View->GameplayStarted();
        match->setECSBullseyeStateGameRejoin(false);
        match->setECSBullseyeStateRoundPrepare(true);
    } else {
        return;
    }
    // The new state must begin at its first step, not at the progress of the previous state.
    match->eCSBullseyeStateCounter().Counter = 0;
}

// Stores the result of the match. Also ends the match if the client is waiting for another round. This happens after a
// reconnect, when the match server sends the result again instead of a new round.
void ECSBullseyeClientStateSystem::Ended(const Server::BullseyeEndMatchMessage& end) {
    // The server can send the result again after a reconnect, so replace the known one instead of
    // adding a second.
    GameEntity* known = ends.GetSingleEntity();
    (known ? known : game.CreateEntity())->ReplaceECSBullseyeEndMatchMessage(end.Score, end.Reward, end.MatchID);
    GameStateEntity* match = matches.GetSingleEntity();
    if (!match || !match->isECSBullseyeStateRoundPrepare()) return;
    match->setECSBullseyeStateRoundPrepare(false);
    match->setECSBullseyeStateGameEnding(true);
}

void ECSBullseyeClientStateSystem::Lost() {
    if (HasEnded()) return;
    // If the connection is lost again before the game has handled the previous reconnect, ignore that reconnect.
    if (GameEntity* disconnection = disconnections.GetSingleEntity())
        disconnection->setECSBullseyeClientReconnected(false);
    else
        game.CreateEntity()->AddECSBullseyeClientDisconnected(0);
}

}  // namespace Gameplay
