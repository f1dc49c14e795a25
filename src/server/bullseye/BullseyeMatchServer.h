#pragma once

#include <optional>

#include "match/GameMatch.h"
#include "model/account/MatchToken.h"
#include "net/messages/BullseyeMessages.h"
#include "platform/scene/Ref.h"
#include "platform/tween/Tween.h"
#include "server/session/IBaseMatchServer.h"
#include "server/settings/ServerDefines.h"

namespace Platform {
class Engine;
}
namespace protos {
class BullseyeMatchEndedResult;
}

namespace Server {

// The session of a Bullseye match, which has only one player. The player can leave and come back, but the match ends if
// they are away for more than some minutes in total.
class BullseyeMatchServer final : public IBaseMatchServer, public Platform::Tracked {
public:
    // The engine and the router must outlive this object.
    BullseyeMatchServer(Platform::Engine& engine, IMatchRouter& router, const BullseyeCreateMatchArg& match,
                        const Marrowvale::ServerDefines& settings);

    const std::string MatchId;
    const std::string PlayerId;  // the private id

    using ResultCallback = std::function<void(const protos::BullseyeMatchEndedResult&)>;

    // The match world, and the function that receives its score. The owner must set both before the player joins.
    GameMatch World;
    std::function<void(int32_t score, ResultCallback)> OnMatchEndResult;
    // The match world sets the next four callbacks.
    std::function<void()> OnJoinMatch;
    std::function<void()> OnReadyForMatch;
    std::function<void(const Gameplay::InputMessage&)> OnInput;
    std::function<void()> OnDisconnectionTimeout;

    // Calls `giveUp` unless the player joins in time.
    void TriggerMatchTimeout(std::function<void()> giveUp);

    void SendJoined();
    void SendStateChangeGameState(int32_t turn, int32_t score, int32_t ballsLeft);
    // Ends the match and reports the score. Only the first call has an effect.
    void SendGameEnd(int32_t score);

    int32_t RoomIndex() const override { return roomIndex; }
    bool Ended() const override { return ended; }
    void Cleanup() override;
    bool CanBeDestroyed() const override { return ended && !connection; }
    bool OwesResult() const override { return !knowsResult; }
    void StartDestroyTimer(float seconds, std::function<void()> giveUp) override;
    void CancelMatch() override;
    std::vector<std::string> Absent() const override;
    bool CanConnect(const std::string& token) const override {
        return !token.empty() && (token == accessToken || token == Metagame::MatchToken(accessToken, MatchId));
    }
    void AddConnection(const std::string& accessToken, ConnectionId connection, bool willSeeOffer) override;
    void RemoveConnection(ConnectionId connection, bool receivedAll) override;
    bool IsPlayers(ConnectionId who) const override { return connection == who; }
    void PreparingMatch(ConnectionId) override {}
    void ReceivedReadyForMatch(ConnectionId sender) override;
    void ReceivedInputs(const Gameplay::InputMessage& inputs, ConnectionId sender) override;

private:
    void Send(const Net::AnyMessage& message);
    void SendResult();

    Platform::Engine& engine;
    IMatchRouter& router;
    const Marrowvale::ServerDefines& settings;
    const std::string publicId;
    const std::string accessToken;
    const int32_t roomIndex;
    std::optional<ConnectionId> connection;  // the latest one; empty while disconnected
    Platform::Tween timeoutTimer;            // runs while the player is disconnected
    Platform::Tween abortTimer, destroyTimer;
    bool hasCome = false;
    bool ended = false;
    bool knowsResult = false;
    std::optional<BullseyeEndMatchMessage> endMessage;  // for a player who comes back later
};

}  // namespace Server
