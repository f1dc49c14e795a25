#include "app/LocalSettings.h"
#include "app/Roles.h"
#include "app/Signals.h"
#include "server/cluster/JoinBySettings.h"

namespace App {

int RunBackend() {
    Signals::Watch();
    const auto settings = ServerSettings();
    StartLog("Backend", settings);
    Backend::BackendSettings backendSettings = BackendSettings();
    // A stack is a cluster of servers that work together. Several stacks might share a NATS server, so give the
    // back-end of each stack its own id. Otherwise, all of these back-ends would answer each call.
    if (settings.stack != Marrowvale::ServerDefines().stack) backendSettings.serverId += "-" + settings.stack;
    // Use many threads, because a match server that hangs blocks the calling thread for seconds. Meanwhile, the other
    // threads must be able to create matches on healthy servers.
    backendSettings.matchCreationThreads = 32;
    const Backend::BackendServer backend(backendSettings, Server::JoinBySettings(settings));
    Signals::WaitForEnd([&] { return backend.NeedsRestart(); });
    return backend.NeedsRestart() ? EXIT_FAILURE : EXIT_SUCCESS;
}

}  // namespace App
