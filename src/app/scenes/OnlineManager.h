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

// The settings in assets/scenes/OnlineScene.json.
struct OnlineSceneSettings {
    std::string tourId = "Tour1";
    std::string arena;  // if set, replaces the tour's arena
    float slowdownFactor = 1.0f;
    bool playAsPlayerB = false;
    bool emulateMatchmaking = false;  // whether the matchmaking screen is shown first
    float matchmakingTime = 0.0f;     // in seconds
    int32_t pointsToWinMatch = Metagame::kNormalMatchPointsToWin;
    std::vector<std::string> deck;
    int32_t deckLevel = 0;  // for all cards except the racket string; 0 is the lowest
    std::string botSkillLevel = "easy";
    std::vector<std::string> botDeck;
    int32_t botDeckLevel = 0;

    FIELDS(tourId, arena, slowdownFactor, playAsPlayerB, emulateMatchmaking, matchmakingTime, pointsToWinMatch, deck,
           deckLevel, botSkillLevel, botDeck, botDeckLevel)
};

// A match against a bot. The match server runs in the same process and is reached over the local network. After each
// match, the player can start another one.
class OnlineManager final : public App::DevelopmentScene, Gameplay::IMatchScreen {
public:
    using DevelopmentScene::DevelopmentScene;

    bool HasEnded() const override { return handler && handler->MatchEnded(); }
    const Server::GameMatch& World() const override { return world; }

    // The next four functions simulate network problems. Those about the client do nothing while no match is running.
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
    // Lets the developer choose the player's strengths, and then starts the match.
    void ChooseStrengths();
    void ApplyStrengths(const Metagame::MatchData& match, const Server::GameMatch& built) const;
    void StartMatch();
    // Shows the matchmaking screen, which searches for the match and joins it.
    void PresentMatchmaking();
    // Joins the match directly, without the matchmaking screen.
    void JoinMatch();
    void OnMatchFound(const Metagame::MatchmakingData& match, const Gameplay::GameRemoteConfig& remoteConfig);
    IUIMatchmakingHandler::BuiltMatch BuildMatch(const Gameplay::GameRemoteConfig& remoteConfig,
                                                 const Metagame::MatchData& match, Gameplay::IGameplayClient& client);
    // Ends the match and starts another one.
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
    std::unique_ptr<IUIMatchmakingHandler> matchmaking;  // until the matchmaking screen takes ownership
    std::optional<App::OfflineScreens> screens;          // needed by the matchmaking screen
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
