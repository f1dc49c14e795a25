#pragma once

#include "court/match/MatchAnalytics.h"
#include "court/match/handlers/MatchHandler.h"
#include "gameplay/simulation/receive/ReceivePositionWaitTimerUtil.h"
#include "metagame/caches/events/PlayerTournamentInfo.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/matches/HubMatchAftermath.h"
#include "screens/matches/MatchKind.h"
#include "screens/matches/RejoinMatchProcess.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

class UIGameplayViewController;
namespace Gameplay {
class ConnectionMonitor;
}

namespace Marrowvale {

class UIEndMatchViewController;

// An object that owns the connection to the match server during the match.
class IMatchOwner {
public:
    virtual ~IMatchOwner() = default;
    // Takes over the connection and tells the match server that the player is ready.
    virtual void Begin(std::unique_ptr<Gameplay::IGameplayClient> client) = 0;
};

// The root screen of a running match. When it's destroyed, the match world is destroyed and the connection to the match
// server is closed.
class UIMatchViewController final : public UI::ViewControllerImplementation<UI::CanvasView>,
                                    public IMatchOwner,
                                    Gameplay::IMatchScreen {
public:
    using Exit = std::function<void(bool restart)>;

    // The caller still owns `client`, and hands it over when calling Begin(). For a tournament match, the player must
    // have signed up for a tournament.
    UIMatchViewController(UI::CanvasView& view, UIViewControllerFactory& screens, const MatchKind& kind,
                          const Gameplay::GameRemoteConfig& remoteConfig, const Metagame::MatchData& match,
                          Gameplay::IGameplayClient& client, Exit exit);
    ~UIMatchViewController() override;

    const Server::GameMatch& World() const { return world; }
    void Begin(std::unique_ptr<Gameplay::IGameplayClient> newClient) override;

    void Destroy() override;
    void Present() override;
    void OnApplicationBackKeyPressed() override;

private:
    MatchKind::Rewards CreateRewardHandler() const;
    void SetupKind();
    void Leave(bool restart);
    void StopConnectionMonitor();

    // The next functions control the end screen.
    void ShowResults(const Gameplay::MatchResults& results) override;
    void ShowTapToContinue() override;
    bool VictoryAnimationCompleted() const override { return static_cast<bool>(end); }
    void ShowEmoji(int32_t playerId, const std::string& emojiId) override;
    void ShowSpeech(int32_t playerId, const std::string& speechId) override;

    UIViewControllerFactory& screens;
    const MatchKind& kind;
    const std::shared_ptr<const Metagame::PlayerTournamentInfo> tournament;  // stays valid if the cache replaces it
    const Metagame::MatchData match;
    const Exit exit;
    const RejoinMatchProcess::OwnWay ownWay;
    std::unique_ptr<Gameplay::IGameplayClient> client;
    Platform::Ref<Gameplay::ConnectionMonitor> connectionMonitor;
    Utils::ReceivePositionWaitTimerUtil waitTimer;
    HubMatchAftermath aftermath;
    Gameplay::MatchAnalytics events;
    Server::GameMatch world;
    std::unique_ptr<Gameplay::MatchHandler> handler;
    Platform::Ref<UIGameplayViewController> gameplay;  // the match's HUD
    Platform::Ref<UIEndMatchViewController> end;
};

}  // namespace Marrowvale
