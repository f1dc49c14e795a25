#pragma once

#include "app/scenes/DevelopmentScene.h"
#include "app/scenes/LocalMatchServer.h"
#include "app/scenes/OfflineScreens.h"
#include "app/scenes/OnlineManagerMatchmakingHandler.h"
#include "court/hud/plain/PlainResults.h"
#include "court/match/handlers/MatchHandler.h"
#include "court/match/handlers/NullCollaborators.h"
#include "court/match/matchmaking/LocalMatchmakingClient.h"
#include "gameplay/simulation/receive/NullReceivePositionWaitTimerUtil.h"
#include "platform/data/Fields.h"
#include "screens/shop/wallet/IUIWalletViewController.h"

namespace Marrowvale {

// The settings from the file assets/scenes/OnlineScene.json.
struct OnlineSceneSettings {
    std::string tourId = "Tour1";
    std::string arena;  // if set, used instead of the tour's arena
    float slowdownFactor = 1.0f;
    bool playAsPlayerB = false;
    bool emulateMatchmaking = false;  // whether the matchmaking screen is shown first
    float matchmakingTime = 0.0f;     // duration of the search, in seconds
    int32_t pointsToWinMatch = Metagame::kNormalMatchPointsToWin;
    std::vector<std::string> deck;
    int32_t deckLevel = 0;  // level of all cards, counted from 0; racket strings always have level 0
    std::string botSkillLevel = "easy";
    std::vector<std::string> botDeck;
    int32_t botDeckLevel = 0;

    FIELDS(tourId, arena, slowdownFactor, playAsPlayerB, emulateMatchmaking, matchmakingTime, pointsToWinMatch, deck,
           deckLevel, botSkillLevel, botDeck, botDeckLevel)
};

// A development scene with a match against a bot. The match server runs in the same process, and the scene connects to
// it through the local network. After each match, the player can start another one.
class OnlineManager final : public App::DevelopmentScene, Gameplay::IMatchScreen {
public:
    using DevelopmentScene::DevelopmentScene;

    bool HasEnded() const override { return handler && handler->MatchEnded(); }
    const Server::GameMatch& World() const override { return world; }

    // The next four functions simulate network problems. All except ForceServerDisconnection do nothing if no match is
    // running.
    void ForceClientDisconnection();
    void ForceServerDisconnection() { server->DisconnectAllClients(); }
    void DisconnectClient();
    void ReconnectClient();
    bool IsClientDisconnected() const { return !isClientConnected; }

    void OnDestroyed() override;

protected:
    void Begin() override;

private:
    void ShowConnectionControls();
    Metagame::MatchmakingResponse BuildMatchmakingResponse() const;
    // Shows a menu in which the developer chooses the player's strengths, and then starts the match.
    void ChooseStrengths();
    void ApplyStrengths(const Metagame::MatchData& match, const Server::GameMatch& built) const;
    void StartMatch();
    // Opens the matchmaking screen, which searches for a match and joins it.
    void PresentMatchmaking();
    // Joins the match directly, without the matchmaking screen.
    void JoinMatch();
    void OnMatchFound(const Metagame::MatchmakingData& match, const Gameplay::GameRemoteConfig& remoteConfig);
    IUIMatchmakingHandler::BuiltMatch BuildMatch(const Gameplay::GameRemoteConfig& remoteConfig,
                                                 const Metagame::MatchData& match, Gameplay::IGameplayClient& client);
    // Ends the match and starts a new one.
    Platform::Task<> LeaveMatch();
    void CleanUp();

    // Shows the final score.
    void ShowResults(const Gameplay::MatchResults& results) override;
    void ShowTapToContinue() override {}
    bool VictoryAnimationCompleted() const override { return true; }

    OnlineSceneSettings settings;
    Metagame::LocalMatchmakingClient::Player player;
    std::optional<App::LocalMatchServer> server;
    std::optional<Metagame::LocalGameplayMatchManager> matches;
    std::unique_ptr<Metagame::LocalMatchmakingClient> matchmakingClient;
    std::unique_ptr<IUIMatchmakingHandler> matchmaking;  // null once the matchmaking screen owns it
    std::optional<App::OfflineScreens> screens;          // only for the matchmaking screen
    NullWalletViewController wallet;
    Platform::Ref<UI::ViewController> matchmakingScreen;
    Platform::Subscription matchFound;
    std::unique_ptr<Gameplay::IGameplayClient> client;
    Utils::NullReceivePositionWaitTimerUtil waitTimer;
    Server::GameMatch world;
    std::unique_ptr<Gameplay::MatchHandler> handler;
    std::optional<Gameplay::PlainResults> results;
    Gameplay::NullMatchAftermath aftermath;
    Gameplay::NullGameMonitor monitor;
    Analytics::NullAppAnalytics analytics;
    bool isClientConnected = false;
    std::vector<Platform::Subscription> controls;
};

}  // namespace Marrowvale
