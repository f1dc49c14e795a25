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

// One of the two players of a match, with the state that the session keeps for them.
struct MatchPlayer {
    int16_t id = 0;
    std::string publicId;
    std::string accessToken, matchToken;
    bool isBot = false;

    std::optional<ConnectionId> connection;  // the latest one
    bool isReady = false;                    // whether the client has become ready since it last joined
    bool wasReady = false;  // whether the client was ever ready; before that, it can't receive a result
    bool knowsResult = false;
    Platform::Tween forfeitTimer;  // runs while the player is disconnected

    // The racket string that the player wants to use, and the pack that it's from, if any.
    std::string itemId;
    std::string packId;
    bool isChoosing = false;     // true until the player has chosen a racket string or left
    bool awaitsStrings = false;  // true if the player came back during the choice and waits for its end

    // Returns true if this is one of the player's two tokens. A client may join with either of them.
    bool HasToken(const std::string& token) const { return token == accessToken || token == matchToken; }
};

// Everybody in a match, with their connections. Participants without a connection miss all messages that are sent
// meanwhile.
class Participants {
public:
    // The router must outlive this object.
    Participants(const Metagame::ServerMatchData& match, IMatchRouter& router);

    std::array<MatchPlayer, 2> players;  // team A's player first

    // The next three functions return null if there is no such player.
    MatchPlayer* FindByConnection(ConnectionId connection);
    MatchPlayer* FindByToken(const std::string& token);
    MatchPlayer* FindByPublicId(const std::string& publicId);

    // Returns the spectator's in-match id. These ids begin at 3.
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
