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

// What the sessions of a server share; it outlives them.
struct SessionServices {
    const Gameplay::MatchServices& match;
    const Marrowvale::ServerDefines& settings;
    IMatchRouter& router;
    IMetricsReporter* metrics = nullptr;
};

// The session of a match of two players, from its creation to its end. It lets them in, brings them to the start
// together, passes on what they and the match world tell each other, waits for those who lose their connection, and
// reports the end.
//
//     joined by both ─► prepare ─► ready, by one ─► start, when the other is ready too or after some time
class MatchServer final : public IBaseMatchServer, public IMatchServer, public Platform::Tracked {
public:
    MatchServer(const SessionServices& services, Metagame::ServerMatchData match, int32_t roomIndex,
                const Gameplay::GameRemoteConfig& remoteConfig);

    // The world that decides the match, and who takes its result: to be set before anybody joins.
    GameMatch World;
    std::unique_ptr<Gameplay::IMatchServerEndMatchHandler> MatchResultParser;
    std::function<void(const MatchEndReport&, MatchResultCallback)> OnMatchEndedHandler;

    // Gives the match up unless both players join in time, and one of them gets ready.
    void TriggerMatchTimeout(std::function<void()> giveUp);
    // Starts play now, whoever is ready.
    void ForceStart();

    // Bots need no token: nobody else can come in their name.
    void AddBot(const std::string& publicId, ConnectionId connection);
    void AddSpectatorConnection(ConnectionId connection);
    const std::string& MatchId() const { return match.MatchId; }
    // All that it takes to play the match again, with what its world has simulated.
    Gameplay::ReplayInfo MakeReplay(std::vector<Gameplay::ReplayInput> inputs) const;
    // The string that a player chooses before the start.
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
    void RemoveConnection(ConnectionId connection, bool heardAll) override;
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
    // Logs when there is none.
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
    const std::string configHash;  // as the match began: there may be other cards at its end
    const LoggerInstance log;
    Marrowvale::LimitedLog playersLog;  // for what they can bring about again and again
    Participants participants;

    bool isPrepared = false;  // once both were there at the same time
    bool started = false;
    bool equipped = false;
    bool ended = false;
    bool offerIsShown = false;  // on the screen of a player, who chooses a string there
    std::function<void()> giveUp;
    Platform::Tween abortTimer, startTimer, equipTimer, destroyTimer;

    // The end, for those who come back later. Only one of them comes to be.
    std::optional<MatchEndedMessage> matchEndedMessage;
    std::optional<ReplayMatchEndedMessage> replayMatchEndedMessage;
};

}  // namespace Server
