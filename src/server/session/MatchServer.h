#pragma once

#include <memory>
#include <string>

#include "core/logging/LimitedLog.h"
#include "gameplay/simulation/tuning/GameRemoteConfig.h"
#include "match/GameMatch.h"
#include "match/building/MatchServices.h"
#include "match/replay/ReplayInfo.h"
#include "net/messages/MatchResultMessages.h"
#include "net/messages/SessionMessages.h"
#include "net/server/IMetricsReporter.h"
#include "platform/scene/Ref.h"
#include "server/matchend/IMatchServerEndMatchHandler.h"
#include "server/session/IBaseMatchServer.h"
#include "server/session/MatchEndReport.h"
#include "server/session/Participants.h"
#include "server/settings/ServerDefines.h"

namespace Server {

// Services that all sessions of a match server share. They must outlive the sessions.
struct SessionServices {
    const Gameplay::MatchServices& match;
    const Marrowvale::ServerDefines& settings;
    IMatchRouter& router;
    IMetricsReporter* metrics = nullptr;
};

// The session of a match between two players, from its creation to its end. It starts the match for both players at the
// same time, forwards messages between them and the match world, waits for players who lose their connection, and
// reports the result.
//
//   both have joined ─► prepare ─► one is ready ─► start, once the other one is ready or after some time
class MatchServer final : public IBaseMatchServer, public IMatchServer, public Platform::Tracked {
public:
    MatchServer(const SessionServices& services, Metagame::ServerMatchData match, int32_t roomIndex,
                const Gameplay::GameRemoteConfig& remoteConfig);

    // The match world, and the two objects that process its result. The owner must set all three before anybody joins.
    GameMatch World;
    std::unique_ptr<Gameplay::IMatchServerEndMatchHandler> MatchResultParser;
    std::function<void(const MatchEndReport&, MatchResultCallback)> OnMatchEndedHandler;

    // Calls `giveUp` unless both players join in time and one of them gets ready in time.
    void TriggerMatchTimeout(std::function<void()> giveUp);
    // Starts the match now, even if a player isn't ready.
    void ForceStart();

    // Adds a bot. It needs no token, because clients can't join as a bot.
    void AddBot(const std::string& publicId, ConnectionId connection);
    void AddSpectatorConnection(ConnectionId connection);
    const std::string& MatchId() const { return match.MatchId; }
    // Returns everything that is needed to replay the match. `inputs` are the players' inputs, as recorded by the match
    // world.
    Gameplay::ReplayInfo MakeReplay(std::vector<Gameplay::ReplayInput> inputs) const;
    // Handles a player's choice of a racket string before the match starts.
    void ReceivedEquipped(ConnectionId sender, const EquippingMessage& message);

    int32_t RoomIndex() const override { return roomIndex; }
    bool Ended() const override { return ended; }
    void Cleanup() override;
    bool CanBeDestroyed() const override;
    bool OwesResult() const override;
    void StartDestroyTimer(float seconds, std::function<void()> giveUp) override;
    void CancelMatch() override;
    std::vector<std::string> Absent() const override;
    bool CanConnect(const std::string& accessToken) const override;
    void AddConnection(const std::string& accessToken, ConnectionId connection, bool willSeeOffer) override;
    void RemoveConnection(ConnectionId connection, bool receivedAll) override;
    bool IsPlayers(ConnectionId connection) const override;
    void PreparingMatch(ConnectionId sender) override;
    void ReceivedReadyForMatch(ConnectionId sender) override;
    void ReceivedInputs(const Gameplay::InputMessage& inputs, ConnectionId sender) override;

    bool HasStatsOverride() const override { return false; }
    std::map<int32_t, std::string> GetStatsOverride() const override;
    void SendStartGame() override;
    void SendLatencyLevel(const LatencyLevelMessage& message) override;
    void SendMatchEnd(std::map<Gameplay::Team, int32_t> scores, const std::map<int32_t, IndividualMatchStats>& stats,
                      const std::vector<int32_t>& forfeiterIds, std::vector<Gameplay::ReplayInput> inputs,
                      const Gameplay::ECSTimeoutsHealth& timeoutsHealth,
                      const std::map<int32_t, std::string>& playerItemId,
                      const std::map<int32_t, std::string>& playerPackId) override;
    void SendReplayMatchEnd(const std::map<Gameplay::Team, int32_t>& scores,
                            const std::map<Gameplay::Team, bool>& forfeited) override;
    void SendBallStateChange(const StateChangeBallMessage& message, GameIds recipients) override;
    void SendPlayerStateChange(const StateChangePlayerMessage& message, GameIds recipients) override;
    void SendGameStateChange(const Gameplay::ECSGameStateRemoteStateComponent& record, GameIds recipients) override;
    void SendEmoji(const Gameplay::ECSEmojiInputComponent& emoji, GameIds recipients) override;

private:
    void Join(MatchPlayer& player, ConnectionId connection, bool willSeeOffer);
    void Prepare(MatchPlayer& joined);
    PrepareMatchMessage MakePrepareMessage() const;
    // Logs an error and returns null if the connection belongs to no player.
    MatchPlayer* PlayerOf(ConnectionId connection);
    Platform::Tween After(float seconds, std::function<void()> action);
    bool IsChoiceOpen() const;
    void BreakOffChoice(MatchPlayer& player);
    void CloseChoiceIfAwaited();
    void ForceEquipConsumable();
    std::string StoreReplay(std::vector<Gameplay::ReplayInput> inputs) const;
    void SendResult(const protos::MatchEndedResponse& response, const std::map<Gameplay::Team, int32_t>& scores);

    const SessionServices services;
    Metagame::ServerMatchData match;
    const int32_t roomIndex;
    const Gameplay::GameRemoteConfig remoteConfig;
    const std::string configHash;  // at the match's creation, because the configuration may change later
    const LoggerInstance log;
    Marrowvale::LimitedLog playersLog;  // limited, because clients can cause these log lines at will
    Participants participants;

    bool isPrepared = false;  // whether both players have been connected at the same time
    bool started = false;
    bool equipped = false;
    bool ended = false;
    bool offerIsShown = false;  // whether a player is offered racket strings
    std::function<void()> giveUp;
    Platform::Tween abortTimer, startTimer, equipTimer, destroyTimer;

    // The result, kept for players who come back later. At most one of the next two messages is set.
    std::optional<MatchEndedMessage> matchEndedMessage;
    std::optional<ReplayMatchEndedMessage> replayMatchEndedMessage;
};

}  // namespace Server
