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

// The settings of the scene, from its asset.
struct OnlineSceneSettings {
    std::string tourId = "Tour1";
    std::string arena;  // instead of the tour's
    float slowdownFactor = 1.0f;
    bool playAsPlayerB = false;
    bool emulateMatchmaking = false;  // the player looks for his opponent on the matchmaking screen
    float matchmakingTime = 0.0f;     // seconds
    int32_t pointsToWinMatch = Metagame::kNormalMatchPointsToWin;
    std::vector<std::string> deck;
    int32_t deckLevel = 0;  // of all cards but the string, from 0
    std::string botSkillLevel = "easy";
    std::vector<std::string> botDeck;
    int32_t botDeckLevel = 0;

    FIELDS(tourId, arena, slowdownFactor, playAsPlayerB, emulateMatchmaking, matchmakingTime, pointsToWinMatch, deck,
           deckLevel, botSkillLevel, botDeck, botDeckLevel)
};

// A person against a bot, over the network of this machine: the match server is in the same process. When a
// match has ended, the player may begin the next one.
class OnlineManager final : public App::DevelopmentScene, Gameplay::IMatchScreen {
public:
    using DevelopmentScene::DevelopmentScene;

    bool HasEnded() const override { return handler && handler->MatchEnded(); }
    const Server::GameMatch& World() const override { return world; }

    // To see how a match stands a bad network. Those about the client do nothing while there is none.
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
    // The developer says how strong his player is, and begins.
    void ChooseStrengths();
    void ApplyStrengths(const Metagame::MatchData& match, const Server::GameMatch& built) const;
    void StartMatch();
    // The matchmaking screen searches, and joins the match.
    void PresentMatchmaking();
    // The scene does so itself, unseen.
    void JoinMatch();
    void OnMatchFound(const Metagame::MatchmakingData& match, const Gameplay::GameRemoteConfig& remoteConfig);
    IUIMatchmakingHandler::BuiltMatch BuildMatch(const Gameplay::GameRemoteConfig& remoteConfig,
                                                 const Metagame::MatchData& match, Gameplay::IGameplayClient& client);
    // Ends the match, and begins another.
    Platform::Task<> LeaveMatch();
    void CleanUp();

    // The screen of the end.
    void ShowResults(const Gameplay::MatchResults& results) override;
    void ShowTapToContinue() override {}
    bool VictoryAnimationCompleted() const override { return true; }

    OnlineSceneSettings settings;
    Metagame::LocalMatchmakingClient::Player player;
    std::optional<App::LocalMatchServer> server;
    std::optional<Metagame::LocalGameplayMatchManager> matches;
    std::unique_ptr<Metagame::LocalMatchmakingClient> matchmakingClient;
    std::unique_ptr<IUIMatchmakingHandler> matchmaking;  // until the matchmaking screen takes it
    std::optional<App::OfflineScreens> screens;          // that one needs them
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
