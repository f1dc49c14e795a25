#include "app/LocalSettings.h"
#include "app/Reports.h"
#include "app/Roles.h"
#include "app/Signals.h"
#include "cluster/InProcessCluster.h"
#include "core/logging/Logger.h"
#include "server/cluster/JoinBySettings.h"
#include "server/host/ServerManager.h"

namespace App {

namespace {

int RunServerIn(
    const Cluster::JoinCluster& join, const Marrowvale::ServerDefines& settings,
    const std::function<bool()>& needsRestart = [] { return false; }) {
    Platform::Engine engine;
    StartReports(engine, "GameServer");
    auto& server = engine.scenes.Create("ServerManager").Add<Marrowvale::ServerManager>(settings, join);
    auto signals = engine.onFrame.Add([&] {
        // Don't wait for the running matches if the back-end's database is damaged, because all changes are lost until
        // the back-end restarts.
        if (Signals::HasToEndAtOnce() || needsRestart()) return engine.Quit();
        if (Signals::HasToEnd()) server.Finish();
    });
    engine.Run(settings.targetFrameRate);
    if (needsRestart()) return EXIT_FAILURE;
    const int code = server.ExitCode();
    if (code == 0) return 0;
    signals.End();
    server.Object().DestroyNow();  // destroy only the server, because the engine must still send the reports
    SendReports(engine);
    return code;
}

}  // namespace

int RunServer() {
    Signals::Watch();
    const auto settings = ServerSettings();
    StartLog("GameServer", settings);
    if (IsClusterSet(settings)) return RunServerIn(Server::JoinBySettings(settings), settings);

    Logger::LogWarning("No cluster is set: this match server starts its own back-end");
    const auto cluster = Cluster::InProcessCluster::Create();
    const auto join = [&](Cluster::Newcomer newcomer) {
        return Cluster::InProcessCluster::Join(cluster, std::move(newcomer));
    };
    const Backend::BackendServer backend(BackendSettings(), join);
    return RunServerIn(join, settings, [&] { return backend.NeedsRestart(); });
}

}  // namespace App
