#include "app/play/LocalGame.h"

#include <stdexcept>
#include <thread>

#include "app/LocalSettings.h"
#include "app/Reports.h"
#include "app/Signals.h"
#include "net/transport/KcpTransport.h"

namespace App {

LocalGame::LocalGame(const PlaySettings& settings) {
    const auto join = [this](Cluster::Newcomer newcomer) {
        return Cluster::InProcessCluster::Join(cluster, std::move(newcomer));
    };
    phone.engine.application.TakeDevice(DeviceFolder());
    Backend::BackendSettings backendSettings = PrivateBackendSettings();
    // Another back-end might be running on this machine, so use a separate data folder. The two back-ends share only
    // the folder with the replays.
    replayFolder = backendSettings.replayFolder = backendSettings.dataFolder / "replays";
    backendSettings.dataFolder = phone.engine.application.dataPath / "text";
    backendSettings.matchmakingPatience = std::chrono::milliseconds(0);
    backend.emplace(backendSettings, join);

    auto serverSettings = ServerSettingsFor(backend->HttpPort(), backendSettings.matchServerPassword);
    serverSettings.matchSeed = settings.seed;
    if (!IsSet("LOG_LEVEL")) serverSettings.logEventLevel = static_cast<int32_t>(LogLevel::Error);
    StartLog("Play", serverSettings);
    StartReports(serverEngine.engine, "Play");
    if (settings.seed) serverEngine.engine.random.seed(static_cast<uint32_t>(*settings.seed));
    server = &serverEngine.engine.scenes.Create("ServerManager").Add<Marrowvale::ServerManager>(serverSettings, join);
    PassUntil([this] { return server->Host() != nullptr; });

    Net::KcpTransport::Instance(phone.engine)->settings.conditions = settings.network;
    const Metagame::ConfigCollection& configs = Host().Configs();
    phoneServices.emplace(Gameplay::MatchServices{phone.engine, Host().Parameters(), configuration, configs.ItemsConfig,
                                                  configs.TourConfig, configs.LocalHash});
}

void LocalGame::PassUntil(const std::function<bool()>& condition, double speed) {
    constexpr double Frame = 1.0 / 60.0;
    auto nextFrame = std::chrono::steady_clock::now();
    while (!condition()) {
        if (Signals::HasToEnd()) throw std::runtime_error("The match was interrupted");
        if (serverEngine.engine.IsQuitting()) throw std::runtime_error("The match server has stopped");
        serverEngine.Frame(Frame);
        phone.Frame(Frame);
        nextFrame += std::chrono::microseconds(static_cast<int64_t>(Frame * 1e6 / speed));
        std::this_thread::sleep_until(nextFrame);
    }
}

}  // namespace App
