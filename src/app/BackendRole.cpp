#include "app/LocalSettings.h"
#include "app/Roles.h"
#include "app/Signals.h"
#include "server/cluster/JoinBySettings.h"

namespace App {

int RunBackend() {
    Signals::Watch();
    const auto settings = ServerSettings();
    StartLog("Backend", settings);
    const Backend::BackendServer backend(BackendSettings(), Server::JoinBySettings(settings));
    Signals::WaitForEnd([&] { return backend.NeedsRestart(); });
    return backend.NeedsRestart() ? EXIT_FAILURE : EXIT_SUCCESS;
}

}  // namespace App
