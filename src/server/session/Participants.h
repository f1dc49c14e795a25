#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "match/data/MatchData.h"
#include "net/server/IMatchRouter.h"
#include "net/session/IMatchServer.h"
#include "platform/tween/Tween.h"

namespace Server {

// One of the two players, as the session of his match keeps him.
struct MatchPlayer {
    int16_t id = 0;
    std::string publicId;
    std::string accessToken, matchToken;
    bool isBot = false;

    std::optional<ConnectionId> connection;  // the newest
    bool hasWorld = false;                   // was ready since he last joined
    bool wasReady = false;                   // ever: before that his client hears no result
    bool knowsResult = false;
    Platform::Tween forfeitTimer;  // while he stays away

    // The string that he wants to play with, from a pack if he bought one.
    std::string itemId;
    std::string packId;
    bool isChoosing = false;     // until he has told his choice, or is gone
    bool awaitsStrings = false;  // came back meanwhile, and builds his world once they are known

    // Games show the one or the other.
    bool HasToken(const std::string& token) const { return token == accessToken || token == matchToken; }
};

// Everybody in a match, and how they are reached. Connections come and go; who has none misses what is sent.
class Participants {
public:
    // The router must outlive this.
    Participants(const Metagame::ServerMatchData& match, IMatchRouter& router);

    std::array<MatchPlayer, 2> players;  // team A's first

    // Nothing when there is none.
    MatchPlayer* FindByConnection(ConnectionId connection);
    MatchPlayer* FindByToken(const std::string& token);
    MatchPlayer* FindByPublicId(const std::string& publicId);

    // His in-match id: 3, 4 and so on.
    int16_t AddSpectator(ConnectionId connection);
    std::optional<int16_t> RemoveSpectator(ConnectionId connection);
    bool IsSpectator(ConnectionId connection) const { return spectators.contains(connection); }

    void SendToAll(const Net::AnyMessage& message);
    void SendToPlayers(const Net::AnyMessage& message);
    void Send(const Net::AnyMessage& message, GameIds recipients);

private:
    template <class Predicate>
    MatchPlayer* Find(Predicate isWanted);
    void AddRecipient(const MatchPlayer& player);
    void SendToRecipients(const Net::AnyMessage& message);

    IMatchRouter& router;
    std::map<ConnectionId, int16_t> spectators;
    int16_t lastId = 2;
    std::vector<ConnectionId> recipients;  // of the message that is being sent
};

}  // namespace Server
