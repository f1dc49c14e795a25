#include "metagame/clients/account/MetagameSession.h"

#include "core/logging/Logger.h"
#include "core/net/PitayaCodes.h"
#include "core/reports/AnalyticsManager.h"
#include "metagame/analytics/AppAnalytics.h"
#include "metagame/connection/ClientThrottle.h"
#include "metagame/connection/MetagameClient.h"
#include "platform/loop/Engine.h"
#include "platform/scene/WhileAlive.h"

namespace Metagame {

using boost::json::object;
using Gameplay::IMetagameClient;
using Gameplay::NetworkError;
using Marrowvale::AnalyticsManager;
using Platform::WhileAlive;

namespace {

constexpr float Pause = 1.0f;  // seconds before connecting again, and before restarting the game

std::unique_ptr<IMetagameClient> OpenConnection(Platform::Engine& engine,
                                                const IRuntimeConfigurationUtil& configuration,
                                                const MetagameSession::Settings& settings) {
    const Utils::RemoteConfigurationUtil& remote = configuration.RemoteConfiguration();
    PitayaClient::Settings line = settings.line;
    line.connectionTimeout = remote.PitayaConnectionTimeout;
    std::unique_ptr<IMetagameClient> client = std::make_unique<MetagameClient>(
        std::make_unique<PitayaClient>(engine, line), settings.host, settings.port, remote.PitayaConnectionRetries);
    if (!configuration.MetagameThrottling) return client;
    return std::make_unique<ClientThrottle>(engine, std::move(client), configuration.MetagameThrottlingMean,
                                            configuration.MetagameThrottlingVariance);
}

}  // namespace

MetagameSession::MetagameSession(Platform::Engine& engine, IRuntimeConfigurationUtil& configuration,
                                 const Marrowvale::Localization& texts, ClientHandler::Program given, Settings settings)
    : program(std::move(given)),
      qualityName(std::move(settings.qualityName)),
      connection(OpenConnection(engine, configuration, settings)),
      queue(*connection,
            [&engine](std::chrono::milliseconds time, std::function<void()> then) {
                engine.tweens.Wait(std::chrono::duration<float>(time).count(), std::move(then));
            }),
      services(
          new ClientServices{engine, *connection, queue, configuration, texts,
                             std::make_shared<Player>(Marrowvale::Preferences::Of(engine), settings.environmentId)}),
      loader(services, std::move(settings.remoteConfigParameters), std::move(settings.configs),
             std::move(settings.configFolder)) {
    services->backendHost = settings.host;
    services->analytics = FirstAnalytics();
    const auto handler = std::make_shared<ClientHandler>(services, deviceClock, program);
    connection->SetHandler(handler);
    FollowConnection(*handler);
    FollowQueue();
}

void MetagameSession::Close() {
    queue.ClearAllRequests();
    connection->Destroy();
}

std::shared_ptr<Analytics::IAppAnalytics> MetagameSession::FirstAnalytics() const {
    const CacheServices surroundings{services->clock, Marrowvale::Preferences::Of(services->engine),
                                     services->configuration, services->texts};
    return std::make_shared<Analytics::AppAnalytics>(
        services->engine,
        std::make_shared<CacheCollection>(surroundings, std::make_shared<ConfigCollection>(), services->account));
}

void MetagameSession::FollowConnection(ClientHandler& handler) {
    const auto load = [this](IMetagameClient&) {
        services->analytics->ConnectedToMetagame();
        Load();
    };
    subscriptions.push_back(handler.Connected.Add(load));
    subscriptions.push_back(handler.Reconnected.Add(load));
    subscriptions.push_back(handler.Disconnected.Add([this](IMetagameClient&, const NetworkError& error) {
        services->analytics->DisconnectedFromMetagame(error);
        Disconnected();
    }));
    subscriptions.push_back(handler.FailedToConnect.Add([this](IMetagameClient&, const NetworkError& error) {
        services->analytics->FailedToConnectToMetagame(error);
        Failed({"", {}, error.Description});
    }));
    subscriptions.push_back(handler.Kicked.Add([this](IMetagameClient&) {
        services->analytics->KickedFromMetagame();
        isElsewhere = true;
        Failed({"", {}, "kicked"});
    }));
}

// Adds the routes of the latest requests, and the latest error, to all error reports. Restarts the game if a request
// has failed after all retries.
void MetagameSession::FollowQueue() {
    const auto note = [&engine = services->engine](const char* key, const std::string& value) {
        AnalyticsManager::Instance(engine)->SetKeyValue(key, value);
    };
    subscriptions.push_back(
        queue.OnRequestExecuted.Add([note](const auto& request) { note("LastExecutedRoute", request.Route); }));
    subscriptions.push_back(
        queue.OnRequestSuccess.Add([note](const auto& request) { note("LastSucceededRoute", request.Route); }));
    subscriptions.push_back(queue.OnRequestError.Add(
        [this, note](const ClientQueueRequest& request, const std::string& message, const std::string& code) {
            note("LastFailedRoute", request.Route);
            note("LastFailedError", message + "/" + code);
            services->analytics->RouteError(request.Route, message, code);
        }));
    queue.SetAbortCallback([this, note](const ClientQueueRequest& request, const std::string& message,
                                        const std::string& code, const object&) {
        if (code == PitayaError::Reset) return;  // the request isn't lost: it is sent again after reconnecting
        if (isElsewhere || !services->configuration.RemoteConfiguration().EnableRestartOnErrors) return;
        note("LastAbortRoute", request.Route);
        note("LastAbortError", message + "/" + code);
        services->analytics->RouteUnrecoverableError(request.Route, message, code);
        if (std::exchange(hasToRestart, true)) return;
        Refused(code);
        services->engine.tweens.Wait(Pause, WhileAlive(this, [this] { program.restartGame(false); }));
    });
}

void MetagameSession::OnApplicationPause(bool paused) {
    hasBeenReset = false;
    connection->Handler()->OnAppPause(*connection, paused);
}

void MetagameSession::Connect(const std::string& reason) {
    services->analytics->AttemptToConnectToMetagame(reason);
    isElsewhere = false;
    std::exchange(hasConnected, true) ? connection->Reconnect() : connection->Connect();
}

void MetagameSession::Load() {
    isLoaded = false;
    loader.Load([this](const std::optional<RejoinMatchInfo>& match) { OnLoaded(match); },
                [this](const std::string& code, const object& payload) { OnLoadFailed(code, payload); });
}

void MetagameSession::OnLoaded(const std::optional<RejoinMatchInfo>& match) {
    hasBeenReset = false;
    isLoaded = true;
    if (!std::exchange(hasLoaded, true)) {
        services->analytics =
            std::make_shared<Analytics::AppAnalytics>(services->engine, services->caches, qualityName);
        services->analytics->AllPlayerCards();
        services->analytics->StoreContents();
        services->analytics->StartSession();
    }
    services->accountLoaded();
    Loaded(match);
    queue.ResumeRequests();
}

void MetagameSession::OnLoadFailed(const std::string& code, const object& payload) {
    connection->Disconnect();
    if (isElsewhere) return;
    if (code == PitayaError::Reset && !std::exchange(hasBeenReset, true)) {
        services->engine.tweens.Wait(Pause, WhileAlive(this, [this, code] { Connect(code); }));
        services->analytics->ConnectionErrorOnInitialization();
        return;
    }
    if (Server::PitayaCodes::Is(code, 404)) Logger::LogError("AppManager: Invalid Player Error");
    Failed({code, payload, ""});
}

}  // namespace Metagame
