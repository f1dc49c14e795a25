// The part of MatchServer that forwards messages from the match world to the players and to the back-end.

#include <algorithm>
#include <stdexcept>

#include "core/config/Defines.h"
#include "core/logging/ExceptionReports.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"
#include "match/replay/ReplayMatchData.h"
#include "net/messages/StateMessages.h"
#include "platform/scene/WhileAlive.h"
#include "server/session/MatchHealth.h"
#include "server/session/MatchServer.h"

namespace Server {

namespace {

constexpr int32_t NewPlayersMatches = 2;

// Reports to the metrics whether a new player has won or lost.
void CountMatch(IMetricsReporter& metrics, const MatchEndReport::Side& side, const MatchEndReport::Side& opponent,
                std::string_view result) {
    const Gameplay::PlayerServerMatchmakingProfile& player = *side.Player;
    if (player.IsBot() || player.NumberOfMatches > NewPlayersMatches) return;
    const std::string matchCount = std::to_string(player.NumberOfMatches);
    const std::pair<std::string_view, std::string_view> tags[] = {
        {"matchCount", matchCount}, {"result", result}, {"bot", opponent.Player->BotSkill}};
    metrics.ReportCount("game_server_match_bot", tags, 1.0);
}

}  // namespace

std::map<int32_t, std::string> MatchServer::GetStatsOverride() const {
    throw std::logic_error("Should not access cheats through RETAIL code");
}

void MatchServer::SendStartGame() { participants.SendToAll(StartMatchMessage()); }

void MatchServer::SendLatencyLevel(const LatencyLevelMessage& message) { participants.SendToAll(message); }

void MatchServer::SendBallStateChange(const StateChangeBallMessage& message, GameIds recipients) {
    participants.Send(message, recipients);
}

void MatchServer::SendPlayerStateChange(const StateChangePlayerMessage& message, GameIds recipients) {
    participants.Send(message, recipients);
}

void MatchServer::SendGameStateChange(const Gameplay::ECSGameStateRemoteStateComponent& record, GameIds recipients) {
    participants.Send(record, recipients);
}

void MatchServer::SendEmoji(const Gameplay::ECSEmojiInputComponent& emoji, GameIds recipients) {
    participants.Send(emoji, recipients);
}

void MatchServer::SendMatchEnd(std::map<Gameplay::Team, int32_t> scores,
                               const std::map<int32_t, IndividualMatchStats>& stats,
                               const std::vector<int32_t>& forfeiterIds, std::vector<Gameplay::ReplayInput> inputs,
                               const Gameplay::ECSTimeoutsHealth& timeoutsHealth,
                               const std::map<int32_t, std::string>& playerItemId,
                               const std::map<int32_t, std::string>& playerPackId) {
    if (std::exchange(ended, true)) return;
    for (auto& [team, score] : scores) score = std::min(score, match.PointsToWinGame);

    LogMatchHealth(log, inputs, timeoutsHealth, remoteConfig.FixedDeltaTime, services.settings);
    MatchEndReport report =
        MakeMatchEndReport(match, {scores, stats, forfeiterIds, playerItemId, playerPackId}, services.match.items);
    report.ReplayUrl = StoreReplay(std::move(inputs));
    if (services.metrics) {
        CountMatch(*services.metrics, report.Winner, report.Loser, "win");
        CountMatch(*services.metrics, report.Loser, report.Winner, "lose");
    }
    // The answer may arrive during this call, or after the session was destroyed. In the second case, ignore it.
    OnMatchEndedHandler(report, Platform::WhileAlive(this, [this, scores](const protos::MatchEndedResponse& response) {
                            SendResult(response, scores);
                        }));
}

Gameplay::ReplayInfo MatchServer::MakeReplay(std::vector<Gameplay::ReplayInput> inputs) const {
    return {.gameplayVersion = Marrowvale::Defines::gameplayVersion,
            .replayVersion = Marrowvale::Defines::replayVersion,
            .hash = configHash,
            .matchData = Metagame::CreateBasicMatchData(match),
            .gameplayRemoteConfig = remoteConfig,
            .inputs = std::move(inputs)};
}

// Returns the replay's URL. If storing the replay fails, returns an empty string, so that the players still get their
// result.
std::string MatchServer::StoreReplay(std::vector<Gameplay::ReplayInput> inputs) const {
    try {
        return MatchResultParser->UploadReplay(match.MatchId, MakeReplay(std::move(inputs)));
    } catch (const std::exception& error) {
        Marrowvale::LogException(error, "The replay of match " + match.MatchId + " is lost");
        return {};
    }
}

void MatchServer::SendResult(const protos::MatchEndedResponse& response,
                             const std::map<Gameplay::Team, int32_t>& scores) {
    matchEndedMessage = MatchResultParser->Parse(response, scores);
    for (MatchPlayer& player : participants.players) player.knowsResult = player.connection && player.wasReady;
    participants.SendToAll(*matchEndedMessage);
}

void MatchServer::SendReplayMatchEnd(const std::map<Gameplay::Team, int32_t>& scores,
                                     const std::map<Gameplay::Team, bool>& forfeited) {
    ended = true;
    replayMatchEndedMessage.emplace();
    for (const auto& [team, score] : scores) replayMatchEndedMessage->scores[team] = score;
    for (const auto& [team, hasForfeited] : forfeited) replayMatchEndedMessage->forfeited[team] = hasForfeited;
    participants.SendToAll(*replayMatchEndedMessage);
}

// Called when a client is preparing for the match. If the match is already over, because the client has come back late,
// sends the result.
void MatchServer::PreparingMatch(ConnectionId sender) {
    if (replayMatchEndedMessage) services.router.SendMessage(*replayMatchEndedMessage, sender);
    if (!matchEndedMessage) return;
    services.router.SendMessage(*matchEndedMessage, sender);
    if (MatchPlayer* player = participants.FindByConnection(sender)) player->knowsResult = player->wasReady;
}

}  // namespace Server
