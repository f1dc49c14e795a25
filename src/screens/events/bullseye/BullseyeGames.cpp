#include "screens/events/bullseye/BullseyeGames.h"

#include "core/device/Preferences.h"
#include "core/logging/Logger.h"
#include "court/modes/bullseye/ECSBullseyeClientStateSystem.h"
#include "match/building/MatchServices.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "net/messages/SessionMessages.h"
#include "platform/scene/WhileAlive.h"
#include "screens/IAppManager.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/services/BadConnection.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;

BullseyeGames::BullseyeGames(UIViewControllerFactory& screens, const Gameplay::GameRemoteConfig& remoteConfig,
                             RestartWithConfig restartWithConfig)
    : screens(screens),
      remoteConfig(remoteConfig),
      restartWithConfig(std::move(restartWithConfig)),
      events(screens.services.clients.CreateEventsClient()) {}

void BullseyeGames::Play(Joined joined, Failed failed) {
    const auto onFound = [this, joined = std::move(joined), failed](const Metagame::BullseyeMatchInfo& match) {
        const Metagame::MatchAddress address{match.MatchId, match.Ip, static_cast<uint16_t>(match.Port),
                                             match.ProxyAddress, match.TakesMatchTokens};
        const auto wanted = Gameplay::GameRemoteConfig::FromJson(match.GameplayConfig);
        if (wanted != remoteConfig) return restartWithConfig(wanted, address);
        Join(address, joined, failed);
    };
    events->BullseyePlay(0, WhileAlive(this, onFound),
                         WhileAlive(this, [failed](const std::string& code, const auto&) { failed(code); }));
}

void BullseyeGames::Join(const Metagame::MatchAddress& match, Joined joined, Failed failed) {
    const ScreenServices& services = screens.services;
    const auto& settings = services.match.configuration.RemoteConfiguration();
    Leave();
    ownWay = services.rejoin.TakeOwnWay();
    Gameplay::IGameplayClient& client = connection->Attach(services.clients.CreateGameplayClient(match, false));
    monitor = &Gameplay::ConnectionMonitor::Create(
        services.engine, client, BadConnectionPopup(services.wireframe.Window()),
        {settings.BullseyeHealthcheckPeriod, settings.MaxBullseyeLagToleranceForWifiPopup,
         settings.ConnectionDroppedTriggerCount});
    const auto askWhetherItRuns = [this](std::function<void(bool)> answer, std::function<void()> unknown) {
        if (connection->HasEnded()) return;  // not an error: the match is over, and its result is about to be shown
        events->BullseyeMatchStillAlive(std::move(answer),
                                        [unknown = std::move(unknown)](const auto&...) { unknown(); });
    };
    handler.emplace(Gameplay::BullseyeMatchHandler::Services{
        .client = client,
        .wireframe = services.wireframe,
        .connections = services.wireframe.connectionHandler,
        .matchStillAlive = askWhetherItRuns,
        .restart = [&app = services.app](bool clearScenePool) { app.RestartGame(clearScenePool); }});
    client.OnMatchCancelled(WhileAlive(this, [this](const Server::CancelMatchMessage&) {
        const ScreenServices& services = screens.services;
        MatchWarning(Preferences::Of(services.engine), *services.caches.Account)
            .Remember(screens.Say("match_server_canceled"));
        services.app.RestartGame(false);  // the restart also reloads the ticket, which the back-end has refunded
    }));
    client.Connect(
        client.accessToken, [] {},
        WhileAlive(this, [&client, joined = std::move(joined),
                          matchId = match.matchId](const Server::PrepareMatchMessage&) { joined(matchId, client); }),
        WhileAlive(this, [this, failed = std::move(failed)](const Server::GameplayErrorMessage& error) {
            Logger::LogError("BullseyePlay {0}:{1}", static_cast<int>(error.Code), error.Message);
            Leave();
            failed(error.Message);
        }));
}

void BullseyeGames::Leave() {
    if (monitor) monitor->Object().DestroyNow();  // destroy it first, because it uses the connection
    handler.reset();
    ownWay.reset();
    connection->Disconnect();
}

}  // namespace Marrowvale
