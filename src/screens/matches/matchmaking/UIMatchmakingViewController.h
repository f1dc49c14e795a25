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

// Finds an opponent, shows them, joins the match server, and hands over to the match's own screen once the arena is
// loaded. The handler does what differs between the kinds of matches.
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
    // Stores the player's league rank, so that the hub can show after the match how it has changed.
    void NoteLeagueRank();
    void MatchStart();
    void Equipped(const Server::EquippedMessage& message);
    void LoadGameplay();
    void StartMatch(Platform::Scene& arena);

    void Cancel();
    void ShowCancelling(bool isCancelling);
    // Closes the screen without a match, and notifies whoever opened it.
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
    const std::shared_ptr<FoundMatch> found;  // set for rematches and matches against friends
    UIMatchmakingConsumableLogic strings;
    std::optional<double> requestMatchStartTime;  // empty if the match was found before

    RejoinMatchProcess::OwnWay ownWay;  // held from the moment when a match is found
    std::vector<Platform::Subscription> search;
    Platform::Subscription disconnection, picks;
    std::unique_ptr<Gameplay::IGameplayClient> client;  // until the match takes it over
    Metagame::MatchmakingData matchmaking;
    Gameplay::GameRemoteConfig remoteConfig;
    Metagame::MatchData match;
    UI::Loading loading;      // shown while the arena opens
    bool canRestart = false;  // from joining the match server until the equipment is confirmed
    bool isClosed = false;
};

}  // namespace Marrowvale
