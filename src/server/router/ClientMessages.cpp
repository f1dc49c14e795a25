// The part of MatchRouter that handles the clients' messages and forwards them to their matches.

#include "net/messages/InputMessage.h"
#include "net/messages/SessionMessages.h"
#include "server/router/MatchRouter.h"

namespace Server {

namespace {

const HandlerResult NotFound{404, "Match not found"};

}  // namespace

// Contains one handler for each type of message.
struct MatchRouter::ClientMessages {
    // The struct has no state besides these two references, so its copies all act on the same
    // router and server.
    MatchRouter& router;
    IGameServer& server;

    HandlerResult JoinMatch(ConnectionId sender, const JoinMatchMessage& message) const;
    HandlerResult JoinSpectator(ConnectionId sender, const JoinSpectatorMessage& message) const;
    HandlerResult PreparingMatch(ConnectionId sender, const PreparingMatchMessage& message) const;
    HandlerResult ReadyForMatch(ConnectionId sender, const ReadyForMatchMessage& message) const;
    HandlerResult Inputs(ConnectionId sender, const Gameplay::InputMessage& message) const;
    HandlerResult Equipping(ConnectionId sender, const EquippingMessage& message) const;
    HandlerResult Cheats(ConnectionId sender, const GameplayFeaturesCheatMessage& message) const;
    HandlerResult HealthCheck(ConnectionId sender, const HealthCheckMessage& message) const;

    // Runs the action on the match to which the sender is bound. The error is a log template with
    // places for the match id and the error text.
    template <class Action>
    HandlerResult WithMatchOf(ConnectionId sender, const char* error, Action action) const;
};

// Registers one handler per type of message and keeps the registrations in messages. The type is
// deduced from the handler's parameter, so a new message needs only a method of ClientMessages and
// a line here.
void MatchRouter::ListenToClients() {
    const auto handle = [&]<class Message>(HandlerResult (ClientMessages::*handler)(ConnectionId, const Message&)
                                               const) {
        const ClientMessages handlers{*this, services.server};
        // Captures by value, because handlers and handler are gone when handle returns. The copy
        // still refers to the router, which must therefore outlive the registrations.
        messages.push_back(services.server.RegisterHandler<Message>(
            [=](ConnectionId sender, const Message& message) { return (handlers.*handler)(sender, message); }));
    };
    handle(&ClientMessages::JoinMatch);
    handle(&ClientMessages::JoinSpectator);
    handle(&ClientMessages::PreparingMatch);
    handle(&ClientMessages::ReadyForMatch);
    handle(&ClientMessages::Inputs);
    handle(&ClientMessages::Equipping);
    handle(&ClientMessages::Cheats);
    handle(&ClientMessages::HealthCheck);
}

MatchServer* MatchRouter::FindTwoPlayerMatch(const std::string& matchId) const {
    // The result is null for an unknown id and also for a match of another kind, so callers treat
    // both as not found.
    return dynamic_cast<MatchServer*>(FindMatch(matchId));
}

std::string MatchRouter::FindMatchForConnection(ConnectionId connection) const {
    const auto found = connections.find(connection);
    // An empty string means that the connection isn't bound to a match.
    return found == connections.end() ? std::string() : found->second;
}

// Assigns the connection to a match. If the connection was in another match, removes it from there.
void MatchRouter::BindConnection(ConnectionId connection, const std::string& matchId) {
    // Must come before the assignment, which overwrites the old match id. Joining the same match
    // again skips this step. A connection without a match doesn't skip it, because the empty
    // string differs from the new id.
    if (FindMatchForConnection(connection) != matchId) LeaveMatch(connection, true);
    connections[connection] = matchId;
}

// Goes through all connections of the match and not just the newest, because a join can change
// which of them are the players'.
void MatchRouter::UpdateStandings(const std::string& matchId, const IBaseMatchServer& session) {
    using enum Net::Standing;
    IGameServer& server = services.server;
    for (const auto& [connection, match] : connections) {
        if (match != matchId) continue;
        // SetStanding can refuse a standing, for example if there is no place for another visitor.
        // The connection then falls back to Stranger, but stays bound to the match.
        if (!server.SetStanding(connection, session.IsPlayers(connection) ? Player : Visitor)) {
            server.SetStanding(connection, Stranger);
        }
    }
}

HandlerResult MatchRouter::ClientMessages::JoinMatch(ConnectionId sender, const JoinMatchMessage& message) const {
    const std::string matchId = message.MatchId.value_or("");
    const std::string accessToken = message.AccessToken.value_or("");
    IBaseMatchServer* session = router.FindMatch(matchId);
    if (session && session->CanConnect(accessToken)) {
        // The order matters: BindConnection first takes the sender out of another match,
        // AddConnection then tells the session about it, and UpdateStandings needs both, as it
        // reads connections and asks the session who its players are.
        router.BindConnection(sender, matchId);
        session->AddConnection(accessToken, sender, message.WillSeeConsumableOffer);
        router.UpdateStandings(matchId, *session);
        return {};
    }
    // Tells a match that exists but refuses the token (403) from one that wasn't found (404). The
    // client gets the refusal as a message, and the caller gets it as the result.
    HandlerResult refusal =
        session ? HandlerResult{403, "You're not allowed to join the match."} : HandlerResult{404, "Match not found."};
    server.SendMessage(GameplayErrorMessage{refusal.status, refusal.error}, sender);
    router.refusals.LogError("Connection {connectionId} couldn't join match {matchId}. Status: {status}", sender,
                             matchId, refusal.status);
    return refusal;
}

HandlerResult MatchRouter::ClientMessages::JoinSpectator(ConnectionId sender,
                                                         const JoinSpectatorMessage& message) const {
    MatchServer* session = router.FindTwoPlayerMatch(message.MatchId);
    // A player of this match skips SetStanding and so isn't turned into a visitor. Anyone else
    // must get a visitor's place before BindConnection runs, so a refused spectator remains in the
    // previous match.
    if (session && (session->IsPlayers(sender) || server.SetStanding(sender, Net::Standing::Visitor))) {
        router.BindConnection(sender, message.MatchId);
        session->AddSpectatorConnection(sender);
        return {};
    }
    const HandlerResult refusal = session ? HandlerResult{503, "There is no place for another spectator"} : NotFound;
    server.SendMessage(GameplayErrorMessage{refusal.status, refusal.error}, sender);
    router.refusals.LogError("Player couldn't join match {matchId} as spectator. Error: {error}", message.MatchId,
                             refusal.error);
    return refusal;
}

HandlerResult MatchRouter::ClientMessages::PreparingMatch(ConnectionId sender, const PreparingMatchMessage&) const {
    // A connection that was never bound gets status 500 and no log entry. If it's bound to a match
    // that can't be found, WithMatchOf logs this and answers 404.
    if (!router.connections.contains(sender)) return {500, ""};
    return WithMatchOf(sender, "Error preparing for match {matchId}. Error: {error}",
                       [&](IBaseMatchServer& session) { session.PreparingMatch(sender); });
}

HandlerResult MatchRouter::ClientMessages::ReadyForMatch(ConnectionId sender, const ReadyForMatchMessage&) const {
    return WithMatchOf(sender, "Error getting ready for match {matchId}. Error: {error}",
                       [&](IBaseMatchServer& session) { session.ReceivedReadyForMatch(sender); });
}

HandlerResult MatchRouter::ClientMessages::Inputs(ConnectionId sender, const Gameplay::InputMessage& message) const {
    // Capturing by reference works because WithMatchOf runs the action before it returns and
    // doesn't store it.
    return WithMatchOf(sender, "Error receiving inputs for match {matchId}. Error: {error}",
                       [&](IBaseMatchServer& session) { session.ReceivedInputs(message, sender); });
}

template <class Action>
HandlerResult MatchRouter::ClientMessages::WithMatchOf(ConnectionId sender, const char* error, Action action) const {
    // The match comes from the connection and not from the message, so these messages reach only
    // the match that the sender has joined.
    const std::string matchId = router.FindMatchForConnection(sender);
    if (IBaseMatchServer* session = router.FindMatch(matchId)) {
        action(*session);
        // The action has no result, so the sender gets an empty one even if the session ignored
        // the message.
        return {};
    }
    router.refusals.LogError(error, matchId, NotFound.error);
    return NotFound;
}

HandlerResult MatchRouter::ClientMessages::Equipping(ConnectionId sender, const EquippingMessage& message) const {
    MatchServer* session = router.FindTwoPlayerMatch(message.MatchId);
    // Uses the id and the token in the message, so the sender needn't be bound to the match. An
    // unknown match and a refused token get the same answer here, while JoinMatch tells them
    // apart.
    if (!session || !session->CanConnect(message.AccessToken)) {
        router.refusals.LogError("Match {matchId} not found", message.MatchId);
        return NotFound;
    }
    session->ReceivedEquipped(sender, message);
    return {};
}

// Handles a message for testers. Its only effect is to cancel the player's own match, and only if developer features
// are enabled.
HandlerResult MatchRouter::ClientMessages::Cheats(ConnectionId, const GameplayFeaturesCheatMessage& message) const {
    const MatchServer* session = router.FindTwoPlayerMatch(message.MatchId);
    if (!session) {
        router.refusals.LogError("Match {matchId} not found.", message.MatchId);
        return {404, "Match {matchId} not found."};
    }
    // Checks the token before the request is looked at, so the sender must be allowed to join the
    // match that is to be cancelled.
    if (!session->CanConnect(message.AccessToken)) {
        router.refusals.LogError("You're not allowed to join the match {matchId}.", message.MatchId);
        return {403, "You're not allowed to join the match {matchId}."};
    }
    // If nothing is cancelled, the sender still gets the same empty result as after a
    // cancellation.
    if (message.CancelMatch && router.services.settings.developerFeatures) router.CancelMatch(message.MatchId);
    return {};
}

HandlerResult MatchRouter::ClientMessages::HealthCheck(ConnectionId sender, const HealthCheckMessage& message) const {
    // Sends the message back unchanged. This needs no match, so it also works before the client
    // has joined one.
    server.SendMessage(message, sender);
    return {};
}

}  // namespace Server
