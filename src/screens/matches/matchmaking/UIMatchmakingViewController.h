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

// Finds an opponent, shows them to the player and joins the match server. Once the arena has loaded, the match's own
// screen replaces this one. The handler implements what differs between the kinds of matches.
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
    // Stores the player's current rank in their league, so that the hub can show after the match how the rank has
    // changed.
    void NoteLeagueRank();
    void MatchStart();
    void Equipped(const Server::EquippedMessage& message);
    void LoadGameplay();
    void StartMatch(Platform::Scene& arena);

    void Cancel();
    void ShowCancelling(bool isCancelling);
    // Closes the screen without starting a match, and calls the request's onCancelled.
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
    std::optional<double> requestMatchStartTime;  // empty if no search was necessary

    RejoinMatchProcess::OwnWay ownWay;  // held as soon as a match has been found
    std::vector<Platform::Subscription> search;
    Platform::Subscription disconnection, picks;
    std::unique_ptr<Gameplay::IGameplayClient> client;  // owned until the match's screen takes it over
    Metagame::MatchmakingData matchmaking;
    Gameplay::GameRemoteConfig remoteConfig;
    Metagame::MatchData match;
    UI::Loading loading;      // keeps the loading screen open while the arena loads
    bool canRestart = false;  // true from joining the match server until the racket strings are confirmed
    bool isClosed = false;
};

}  // namespace Marrowvale
