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
    // Back-ends of several stacks may share a NATS server. With the same id, all of them would answer each call.
    if (settings.stack != Marrowvale::ServerDefines().stack) backendSettings.serverId += "-" + settings.stack;
    const Backend::BackendServer backend(backendSettings, Server::JoinBySettings(settings));
    Signals::WaitForEnd();
    return 0;
}

}  // namespace App
