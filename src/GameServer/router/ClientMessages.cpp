// What clients say to the server, on its way to their matches.

#include "GameServer/router/MatchRouter.h"
#include "core/logging/Logger.h"
#include "net/messages/InputMessage.h"
#include "net/messages/SessionMessages.h"

namespace Server {

namespace {

const HandlerResult NotFound{404, "Match not found"};

}  // namespace

void MatchRouter::RegisterHandlers() {
    const auto handle = [this]<class Message>(HandlerResult (MatchRouter::*handler)(ConnectionId, const Message&)) {
        services.server.RegisterHandler<Message>(
            [this, handler](ConnectionId sender, const Message& message) { return (this->*handler)(sender, message); });
    };
    handle(&MatchRouter::ReceivedJoinMatch);
    handle(&MatchRouter::ReceivedJoinSpectator);
    handle(&MatchRouter::ReceivedPreparingMatch);
    handle(&MatchRouter::ReceivedReadyForMatch);
    handle(&MatchRouter::ReceivedInputs);
    handle(&MatchRouter::ReceivedEquipping);
    handle(&MatchRouter::ReceivedCheats);
    handle(&MatchRouter::ReceivedHealthCheck);
}

void MatchRouter::UnregisterHandlers() {
    IGameServer& server = services.server;
    server.UnregisterHandler<JoinMatchMessage>();
    server.UnregisterHandler<JoinSpectatorMessage>();
    server.UnregisterHandler<PreparingMatchMessage>();
    server.UnregisterHandler<ReadyForMatchMessage>();
    server.UnregisterHandler<Gameplay::InputMessage>();
    server.UnregisterHandler<EquippingMessage>();
    server.UnregisterHandler<GameplayFeaturesCheatMessage>();
    server.UnregisterHandler<HealthCheckMessage>();
}

MatchServer* MatchRouter::FindTwoPlayerMatch(const std::string& matchId) const {
    return dynamic_cast<MatchServer*>(FindMatch(matchId));
}

std::string MatchRouter::FindMatchForConnection(ConnectionId connection) const {
    const auto found = connections.find(connection);
    return found == connections.end() ? std::string() : found->second;
}

// Who joins another match has left the first.
void MatchRouter::BindConnection(ConnectionId connection, const std::string& matchId) {
    if (FindMatchForConnection(connection) != matchId) LeaveMatch(connection);
    connections[connection] = matchId;
}

void MatchRouter::UpdateStandings(const std::string& matchId, const IBaseMatchServer& session) {
    for (const auto& [connection, match] : connections) {
        if (match != matchId) continue;
        services.server.SetStanding(connection,
                                    session.IsPlayers(connection) ? Net::Standing::Player : Net::Standing::Visitor);
    }
}

HandlerResult MatchRouter::ReceivedJoinMatch(ConnectionId sender, const JoinMatchMessage& message) {
    const std::string matchId = message.MatchId.value_or("");
    const std::string accessToken = message.AccessToken.value_or("");
    IBaseMatchServer* session = FindMatch(matchId);
    if (session && session->CanConnect(accessToken)) {
        BindConnection(sender, matchId);
        session->AddConnection(accessToken, sender, message.WillSeeConsumableOffer);
        UpdateStandings(matchId, *session);
        return {};
    }
    HandlerResult refusal =
        session ? HandlerResult{403, "You're not allowed to join the match."} : HandlerResult{404, "Match not found."};
    services.server.SendMessage(GameplayErrorMessage{refusal.status, refusal.error}, sender);
    Logger::LogError("Connection {connectionId} couldn't join match {matchId}. Status: {status}", sender, matchId,
                     refusal.status);
    return refusal;
}

HandlerResult MatchRouter::ReceivedJoinSpectator(ConnectionId sender, const JoinSpectatorMessage& message) {
    if (MatchServer* session = FindTwoPlayerMatch(message.MatchId)) {
        BindConnection(sender, message.MatchId);
        session->AddSpectatorConnection(sender);
        UpdateStandings(message.MatchId, *session);
        return {};
    }
    services.server.SendMessage(GameplayErrorMessage{NotFound.status, NotFound.error}, sender);
    Logger::LogError("Player couldn't join match {matchId} as spectator. Error: {error}", message.MatchId,
                     NotFound.error);
    return NotFound;
}

HandlerResult MatchRouter::ReceivedPreparingMatch(ConnectionId sender, const PreparingMatchMessage&) {
    if (!connections.contains(sender)) return {500, ""};
    return WithMatchOf(sender, "Error preparing for match {matchId}. Error: {error}",
                       [&](IBaseMatchServer& session) { session.PreparingMatch(sender); });
}

HandlerResult MatchRouter::ReceivedReadyForMatch(ConnectionId sender, const ReadyForMatchMessage&) {
    return WithMatchOf(sender, "Error getting ready for match {matchId}. Error: {error}",
                       [&](IBaseMatchServer& session) { session.ReceivedReadyForMatch(sender); });
}

HandlerResult MatchRouter::ReceivedInputs(ConnectionId sender, const Gameplay::InputMessage& message) {
    return WithMatchOf(sender, "Error receiving inputs for match {matchId}. Error: {error}",
                       [&](IBaseMatchServer& session) { session.ReceivedInputs(message, sender); });
}

template <class Action>
HandlerResult MatchRouter::WithMatchOf(ConnectionId sender, const char* error, Action action) {
    const std::string matchId = FindMatchForConnection(sender);
    if (IBaseMatchServer* session = FindMatch(matchId)) {
        action(*session);
        return {};
    }
    Logger::LogError(error, matchId, NotFound.error);
    return NotFound;
}

HandlerResult MatchRouter::ReceivedEquipping(ConnectionId sender, const EquippingMessage& message) {
    MatchServer* session = FindTwoPlayerMatch(message.MatchId);
    if (!session || !session->CanConnect(message.AccessToken)) {
        Logger::LogError("Match {matchId} not found", message.MatchId);
        return NotFound;
    }
    session->ReceivedEquipped(sender, message);
    return {};
}

// All that a player can bring about in this way is the end of his match.
HandlerResult MatchRouter::ReceivedCheats(ConnectionId, const GameplayFeaturesCheatMessage& message) {
    const MatchServer* session = FindTwoPlayerMatch(message.MatchId);
    if (!session) {
        Logger::LogError("Match {matchId} not found.", message.MatchId);
        return {404, "Match {matchId} not found."};
    }
    if (!session->CanConnect(message.AccessToken)) {
        Logger::LogError("You're not allowed to join the match {matchId}.", message.MatchId);
        return {403, "You're not allowed to join the match {matchId}."};
    }
    if (message.CancelMatch && services.settings.developerFeatures) CancelMatch(message.MatchId);
    return {};
}

HandlerResult MatchRouter::ReceivedHealthCheck(ConnectionId sender, const HealthCheckMessage& message) {
    services.server.SendMessage(message, sender);
    return {};
}

}  // namespace Server
