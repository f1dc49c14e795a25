#pragma once

#include "gameplay/simulation/receive/ReceivePositionWaitTimerUtil.h"
#include "match/client/handlers/MatchHandler.h"
#include "metagame/model/TourConfig.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/hub/UIMainHubPresentRequestPool.h"

class UIGameplayViewController;

namespace Marrowvale {

class UIEndMatchViewController;

// Whoever keeps the connection of a match while it is played.
class IMatchOwner {
public:
    virtual ~IMatchOwner() = default;
    virtual void Keep(std::unique_ptr<Gameplay::IGameplayClient> client) = 0;
};

// A match that is played: the root of its screens, with which its world and its connection end.
class UIMatchViewController final : public UI::ViewControllerImplementation<UI::CanvasView>,
                                    public IMatchOwner,
                                    Gameplay::IMatchScreen {
public:
    using Exit = std::function<void(bool restart)>;

    // The client is lent until it is given.
    UIMatchViewController(UI::CanvasView& view, UIViewControllerFactory& screens, Metagame::UITourInfoHolder tour,
                          const Gameplay::GameRemoteConfig& remoteConfig, const Metagame::MatchData& match,
                          Gameplay::IGameplayClient& client, Exit exit);
    ~UIMatchViewController() override;

    const Server::GameMatch& World() const { return world; }
    void Keep(std::unique_ptr<Gameplay::IGameplayClient> newClient) override { client = std::move(newClient); }

    void Destroy() override;
    void Present() override;
    void OnApplicationBackKeyPressed() override;

private:
    void Leave(bool restart);
    void ReturnToHub();

    // The screen of the end.
    void ShowResults(const Gameplay::MatchResults& results) override;
    void ShowTapToContinue() override;
    bool VictoryAnimationCompleted() const override { return static_cast<bool>(end); }
    void ShowEmoji(int32_t playerId, const std::string& emojiId) override;
    void ShowSpeech(int32_t playerId, const std::string& speechId) override;

    UIViewControllerFactory& screens;
    const Metagame::UITourInfoHolder tour;
    const Metagame::MatchData match;
    const Exit exit;
    std::unique_ptr<Gameplay::IGameplayClient> client;
    Utils::ReceivePositionWaitTimerUtil waitTimer;
    HubMatchAftermath aftermath;
    Gameplay::NullGameMonitor monitor;
    Server::GameMatch world;
    std::unique_ptr<Gameplay::MatchHandler> handler;
    Platform::Ref<UIGameplayViewController> gameplay;  // over the court
    Platform::Ref<UIEndMatchViewController> end;
};

}  // namespace Marrowvale
