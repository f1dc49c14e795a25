#include "server/host/ServerManager.h"

#include <thread>

#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "core/net/PitayaCodes.h"
#include "core/reports/CallStack.h"
#include "core/tasks/BackgroundWork.h"
#include "net/transport/KcpTransport.h"

namespace Marrowvale {

ServerManager::ServerManager(ServerDefines given, Cluster::JoinCluster join)
    : settings(std::move(given)),
      join(std::move(join)),
      tags{{"stack", settings.stack}, {"pod_name", settings.serverId}} {}

void ServerManager::OnStart() {
    exceptions = GetEngine().onException.Add([this](const std::string& error) { OnLog(error); });
    coroutines.emplace(GetEngine(), "ServerCoroutineWrapper");
    LoadBundles();
}

void ServerManager::LoadBundles() {
    EnvironmentData environment;
    environment.BundlesUrl = settings.bundlesUrl;
    environment.ApplicationVersion = GetEngine().application.version;
    bundles.emplace(GetEngine(), environment);
    bundleFailures = bundles->EssentialFailed.Add([this](const std::string&) { Fail(); });
    bundles->LoadEssentials([this] {
        const Gameplay::GameplayAssetsManager courts(*bundles->BundleTennisCourtPrefabs(),
                                                     *bundles->BundleGameplayPrefabs());
        parameters.emplace(courts, *bundles->BundleGameplayParameters());
        InitializeServer();
    });
}

void ServerManager::InitializeServer() {
    Platform::Engine& engine = GetEngine();
    engine.time.fixedDeltaTime = remoteConfig.FixedDeltaTime;

    if (settings.statsdEnabled) {
        const std::pair<std::string_view, std::string_view> constantTags[] = {
            {"game", "tennis"}, {"serverType", "game"}, {"stack", settings.stack}};
        metrics.emplace(settings.statsdAddr, settings.statsdPrefix, constantTags);
    }
    Net::KcpTransport::Instance(engine)->settings.port = settings.listenPort;
    server.emplace(engine, remoteConfig, metrics ? &*metrics : nullptr);
    server->Initialize(settings.maxConns);

    cluster.emplace(settings, join, MainThreadDispatcher::Of(engine),
                    [this] { GetEngine().Guard([this] { OnBackend(); }); });
    if (!cluster->Initialize()) return Fail();
    StartRoutine(InitializeGameServer());
}

// Called whenever a back-end server joins the cluster. If this server already accepts matches, reports its status at
// once, because a restarted back-end doesn't know about it yet.
void ServerManager::OnBackend() {
    if (maestroClient) maestroClient->SendStatus();
}

// Waits for a back-end, and loads its configuration. If there is no reply, keeps trying for a while, because etcd still
// lists a back-end for some time after it was killed, for example by a power cut.
Platform::Task<> ServerManager::InitializeGameServer() {
    const Platform::Time& time = GetEngine().time;
    const double patience = 2.0 * settings.etcdHeartbeatTTLSec;
    double end = time.unscaledTime + patience;
    const auto hasBackend = [&] {
        if (cluster->HasBackend()) return true;
        end = time.unscaledTime + patience;  // be patient with the next one, too
        return false;
    };
    const auto names =
        bundles->BundleSharedAssets()->ReadAsset<Metagame::DownloadableConfigsAsset>("DownloadableConfigs");
    configClient.emplace(*cluster, names, GetEngine().application.temporaryCachePath / "configs");
    while (true) {
        co_await Platform::WaitUntil(GetEngine(), hasBackend);
        std::string failure;
        configClient->GetMetagameConfigs([this](Metagame::ConfigCollection configs) { Begin(std::move(configs)); },
                                         [&](const std::string& code) { failure = code; });
        if (failure.empty()) co_return;
        if (failure != Server::PitayaCodes::Internal || time.unscaledTime >= end) {
            Logger::LogError("Failed to get metagame configs from metagame server: {errorJson}", failure);
            Fail();
            co_return;
        }
        co_await Platform::Delay(GetEngine(), 1.0);
    }
}

void ServerManager::Begin(Metagame::ConfigCollection configs) {
    host.emplace(
        Server::HostServices{.engine = GetEngine(),
                             .coroutines = *coroutines,
                             .settings = settings,
                             .cluster = *cluster,
                             .server = *server,
                             .parameters = *parameters,
                             .metrics = metrics ? &*metrics : nullptr,
                             .tags = tags,
                             .reloadConfigs = [this](auto ready) { awaitingCards.push_back(std::move(ready)); }},
        std::move(configs));
    if (!host->StartListening()) return Fail();
    RegisterIntoMaestro();
    StartRoutine(FollowConfigs());
    Logger::LogInfo("The match server {ServerId} accepts matches on port {Port}", settings.serverId, Port());
}

// Reloads the back-end's configuration every minute, because the back-end might know new cards. If a requested match
// has an unknown card, reloads the configuration at once.
Platform::Task<> ServerManager::FollowConfigs() {
    constexpr double Interval = 60.0;  // in seconds
    const Platform::Time& time = GetEngine().time;
    while (true) {
        const double next = time.unscaledTime + Interval;
        co_await Platform::WaitUntil(GetEngine(), [&] { return !awaitingCards.empty() || time.unscaledTime >= next; });
        const auto matches = std::exchange(awaitingCards, {});
        auto asking = BackgroundWork::Run(GetEngine(), [&client = *configClient] {
            std::optional<Metagame::ConfigCollection> configs;
            client.GetMetagameConfigs([&](auto newer) { configs = std::move(newer); }, [](const std::string&) {});
            return configs;
        });
        if (auto newer = co_await asking) host->Renew(std::move(*newer));
        for (const auto& create : matches) create();
    }
}

void ServerManager::RegisterIntoMaestro() {
    Platform::Engine& engine = GetEngine();
    roomAgent.emplace(engine, *coroutines, settings.maestroUrl, settings.serverId, Port(), [this] { Finish(); });
    maestroClient.emplace(
        engine.time,
        Server::GameMaestroClient::Settings{.serverId = settings.serverId,
                                            .region = settings.region,
                                            .maxNumberOfMatches = settings.maxNumberOfMatches,
                                            .percentageUsage = settings.percentageUsage,
                                            .updateInterval = settings.maestroUpdateInterval},
        Server::GameMaestroClient::Server{.countMatches = [this] { return host->Router().GetRunningCount(); },
                                          .isEmpty = [this] { return host->IsEmpty(); },
                                          .activeMatches = [this] { return host->MapState().GetMapState(); },
                                          .terminate = [&engine] { engine.Quit(); }},
        [this](Server::RoomStatus status, boost::json::object metadata) {
            roomAgent->UpdateStatus(status, std::move(metadata));
        });
    const auto update = [this] { maestroClient->UpdateAndForceSendStatus(); };
    slotStarts = host->MapState().OnStart.Add(update);
    slotFinishes = host->MapState().OnFinish.Add(update);
    maestroClient->SendStatus();
}

void ServerManager::OnFrame() {
    if (maestroClient) maestroClient->Update();
    if (metrics) metrics->ReportSummary("frame_time", tags, GetEngine().time.unscaledDeltaTime);
}

void ServerManager::Finish() {
    if (std::exchange(isFinishing, true)) return;
    if (!maestroClient) return GetEngine().Quit();
    Logger::LogInfo("The match server {ServerId} accepts no more matches and will end after the last one",
                    settings.serverId);
    host->Router().Finish();
    maestroClient->Terminate();
}

void ServerManager::OnQuit() {
    constexpr std::chrono::milliseconds UntilTheStatusHasLeft(1000);
    if (host) host->Router().CancelAllMatches();
    if (server) server->Stop();
    if (!maestroClient) return;
    maestroClient->ForceTerminatedStatus();
    std::this_thread::sleep_for(UntilTheStatusHasLeft);
}

void ServerManager::OnDestroyed() {
    if (BackgroundWork::IsValid(GetEngine()))
        BackgroundWork::Instance(GetEngine())->Settle();  // background tasks might still use the cluster
    if (cluster) cluster->Destroy();
}

void ServerManager::Fail() {
    exitCode = settings.exitCodeOnException;
    GetEngine().Quit();
}

void ServerManager::OnLog(const std::string& error) {
    LogCaughtException("Crash");
    if (host && !settings.endsOnException) return;
    Logger::LogError("Crash:: {error}\n{stackTrace}", error, CallStack());
    Fail();
}

}  // namespace Marrowvale
