#pragma once

#include "court/match/matchmaking/IUIMatchmakingHandler.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/cards/UIMatchmakingConsumableLogic.h"
#include "screens/hub/IUninterrupted.h"
#include "screens/matches/RejoinMatchProcess.h"
#include "screens/matches/matchmaking/MatchmakingScreens.h"
#include "screens/matches/matchmaking/UIMatchmakingView.h"
#include "screens/shop/wallet/IUIWalletViewController.h"
#include "ui/views/ViewController.h"
#include "ui/wireframe/Loading.h"

namespace Platform {
class Scene;
}

namespace Marrowvale {

// Between the button and the court: looks for an opponent, shows him, joins the match server, and hands over to the
// match's own screen once its arena is there. What kind of match it is, only the handler knows.
class UIMatchmakingViewController final : public UI::ViewControllerImplementation<UIMatchmakingView>,
                                          public IUninterrupted {
public:
    UIMatchmakingViewController(UIMatchmakingView& view, UIViewControllerFactory& screens,
                                std::unique_ptr<IUIMatchmakingHandler> handler, const MatchmakingRequest& request);
    ~UIMatchmakingViewController() override;

    void Present() override;
    void Dismiss() override;
    void Back() override;
    void OnApplicationPause(bool paused) override;

private:
    using Profile = IUIMatchmakingHandler::Profile;

    void SetupPlayer();
    void SetupStrings(const std::string& replacedString);
    void MatchFound(const Metagame::MatchmakingData& match, std::unique_ptr<Gameplay::IGameplayClient> found,
                    const Gameplay::GameRemoteConfig& remoteConfig);
    void CallPlayer() const;
    void Connect();
    void Joined(const Metagame::MatchData& joined);
    void JoinFailed(const std::string& code, const std::string& message);
    void ShowOpponent();
    // The hub shows afterwards how far the match has brought him.
    void NoteLeagueRank();
    void MatchStart();
    void Equipped(const Server::EquippedMessage& message);
    void LoadGameplay();
    void StartMatch(Platform::Scene& arena);

    void Cancel();
    void ShowCancelling(bool isCancelling);
    // Without a match. Whoever opened the screen is told.
    void CloseMatchmakingView();
    void ConnectionError(const std::string& messageKey, const std::vector<std::string>& arguments = {});
    void CheckRestartGame();
    void DropClient();

    UIViewControllerFactory& screens;
    const ScreenServices& services;
    const std::unique_ptr<IUIMatchmakingHandler> handler;
    const MatchKind& kind;
    const Metagame::UITourInfoHolder tour;
    IUIWalletViewController& wallet;
    std::function<void()> cancelCallback;
    const std::shared_ptr<FoundMatch> found;  // a rematch
    UIMatchmakingConsumableLogic strings;
    std::optional<double> requestMatchStartTime;  // none for a rematch

    RejoinMatchProcess::OwnWay ownWay;  // from the match that was found on
    std::vector<Platform::Subscription> search;
    Platform::Subscription disconnection, picks;
    std::unique_ptr<Gameplay::IGameplayClient> client;  // until the match takes it
    Metagame::MatchmakingData matchmaking;
    Gameplay::GameRemoteConfig remoteConfig;
    Metagame::MatchData match;
    UI::Loading loading;      // while the arena opens
    bool canRestart = false;  // from joining the match server until the equipment is confirmed
    bool isClosed = false;
};

}  // namespace Marrowvale
