#include "server/session/Participants.h"

#include <algorithm>

#include "model/account/MatchToken.h"

namespace Server {

namespace {

MatchPlayer PlayerOf(const Gameplay::PlayerServerProfile& profile, const std::string& matchId) {
    MatchPlayer player;
    player.id = profile.Id;
    player.publicId = profile->PlayerId;
    player.accessToken = profile->AccessToken;
    player.matchToken = Metagame::MatchToken(player.accessToken, matchId);
    player.isBot = profile->IsBot() || !profile->BotSkill.empty();
    return player;
}

}  // namespace

Participants::Participants(const Metagame::ServerMatchData& match, IMatchRouter& router)
    : players{PlayerOf(match.P1, match.MatchId), PlayerOf(match.P2, match.MatchId)}, router(router) {}

template <class Predicate>
MatchPlayer* Participants::Find(Predicate isWanted) {
    const auto found = std::ranges::find_if(players, isWanted);
    return found == players.end() ? nullptr : &*found;
}

MatchPlayer* Participants::FindByConnection(ConnectionId connection) {
    return Find([&](const MatchPlayer& player) { return player.connection == connection; });
}

MatchPlayer* Participants::FindByToken(const std::string& token) {
    if (token.empty()) return nullptr;
    return Find([&](const MatchPlayer& player) { return player.HasToken(token); });
}

MatchPlayer* Participants::FindByPublicId(const std::string& publicId) {
    return Find([&](const MatchPlayer& player) { return player.publicId == publicId; });
}

int16_t Participants::AddSpectator(ConnectionId connection) { return spectators[connection] = ++lastId; }

std::optional<int16_t> Participants::RemoveSpectator(ConnectionId connection) {
    const auto node = spectators.extract(connection);
    return node ? std::optional(node.mapped()) : std::nullopt;
}

void Participants::SendToAll(const Net::AnyMessage& message) {
    for (const MatchPlayer& player : players) AddRecipient(player);
    for (const auto& [connection, id] : spectators) recipients.push_back(connection);
    SendToRecipients(message);
}

void Participants::SendToPlayers(const Net::AnyMessage& message) {
    for (const MatchPlayer& player : players) AddRecipient(player);
    SendToRecipients(message);
}

void Participants::Send(const Net::AnyMessage& message, GameIds ids) {
    for (const int32_t id : ids) {
        for (const MatchPlayer& player : players) {
            if (player.id == id) AddRecipient(player);
        }
        for (const auto& [connection, spectatorId] : spectators) {
            if (spectatorId == id) recipients.push_back(connection);
        }
    }
    SendToRecipients(message);
}

void Participants::AddRecipient(const MatchPlayer& player) {
    if (player.connection) recipients.push_back(*player.connection);
}

void Participants::SendToRecipients(const Net::AnyMessage& message) {
    router.SendMessage(message, recipients);
    recipients.clear();
}

}  // namespace Server
