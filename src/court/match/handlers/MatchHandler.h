#pragma once

#include <vector>

#include "court/match/handlers/MatchCollaborators.h"
#include "gameplay/simulation/receive/IReceivePositionWaitTimerUtil.h"
#include "match/GameMatch.h"
#include "net/client/IGameplayClient.h"
#include "platform/loop/CoroutineUtil.h"
#include "platform/scene/Ref.h"
#include "ui/wireframe/Loading.h"

namespace Analytics {
class IAppAnalytics;
}
namespace Marrowvale::UI {
class SceneWireframe;
}
class UIConnectionUIHandler;

namespace Gameplay {

// All references must outlive the handler.
struct MatchHandlerServices {
    Server::GameMatch world;
    std::string publicId;  // the player's public id
    IGameplayClient& client;
    Marrowvale::UI::SceneWireframe& wireframe;
    UIConnectionUIHandler& connections;
    IMatchScreen& screen;
    IMatchAftermath& aftermath;
    IGameMonitor& monitor;
    Analytics::IAppAnalytics& analytics;
    Utils::IReceivePositionWaitTimerUtil& waitTimer;
    Platform::CoroutineUtil coroutines;

    std::function<void()> cleanup;           // destroys the match world
    std::function<void(bool restart)> exit;  // leaves the match for the hub, or restarts the app
    std::function<void()> cancel;            // leaves a cancelled match
};

// Handles an online match on the client: starts the match world when the match server says so, handles lost
// connections, and shows the results.
class MatchHandler final : public IMatchHandler, public Platform::Tracked {
public:
    static constexpr int32_t MaximumConnectionRetries = 5;
    static constexpr float ReconnectDelayTimeInSeconds = 2.0f;

    explicit MatchHandler(MatchHandlerServices services);

    bool VictoryAnimationCompleted() const override { return services.screen.VictoryAnimationCompleted(); }
    bool MatchEnded() const override { return matchEnded; }
    void SetRewardHandler(std::unique_ptr<IMatchRewardHandler> handler) override { rewardHandler = std::move(handler); }
    void ShowEmojiOnMatchEnd(int32_t playerId, const std::string& emojiId) override {
        services.screen.ShowEmoji(playerId, emojiId);
    }
    void ShowSpeechOnMatchEnd(int32_t playerId, const std::string& speechId) override {
        services.screen.ShowSpeech(playerId, speechId);
    }
    void OnApplicationPause(bool paused) override;
    void Destroy() override { services.cleanup(); }

    // Leaves the match without a result. Logs an error and does nothing if the match has already ended.
    void Cancel();

private:
    void OnStartMatch(const Server::StartMatchMessage& message);
    void OverrideStats(int16_t playerId, const std::string& stats) const;
    void OnMatchEnded(const Server::MatchEndedMessage& message);
    void OnCancelMatch(const Server::CancelMatchMessage& message);
    void OnDisconnect();
    void OnReconnected();
    void OnUnableToReconnect();
    void OnConnectError();

    void ReportCurrencies(const MatchResults& results) const;
    void MatchEndRequests(const MatchResults& results);
    void OnLeagueRanking(const Metagame::LeagueRankingInfo& ranking);
    void ShowTapToContinue() { services.screen.ShowTapToContinue(); }
    void ReportWaitTimes();
    void Exit(bool restart);

    MatchHandlerServices services;
    const Marrowvale::UI::Loading loading;  // shown until the match starts
    std::vector<Platform::Subscription> connection;
    std::unique_ptr<IMatchRewardHandler> rewardHandler;
    bool matchStarted = false, matchEnded = false;
};

}  // namespace Gameplay
