#pragma once

#include <functional>

#include "core/bundles/AssetBundleLibrary.h"
#include "core/config/RemoteConfigurationUtil.h"
#include "net/metagame/IMetagameClient.h"

namespace Gameplay {

// Prevents interruptions during an online match: stops downloads, and hides that the connection to the back-end was
// lost.
//
// All matches must share one instance. Begin() replaces the back-end's connection handler, and End() restores it. A
// rematch begins before the previous match has ended, so a second instance would restore the replacement instead of the
// original handler.
class MatchSilence {
public:
    using Exit = std::function<void(bool restart)>;

    // All objects that are passed by reference must outlive this one. The restart callback must restart the app.
    MatchSilence(AssetBundleLibrary& bundles, IMetagameClient& metagame,
                 const Utils::RemoteConfigurationUtil& configuration, Exit restart)
        : bundles(bundles), metagame(metagame), configuration(configuration), restart(std::move(restart)) {}

    // Raised when Begin() has started to hide lost connections to the back-end. Listeners must close their popups about
    // a lost connection, and stop reconnecting.
    Platform::Event<> Begun;

    void Begin();
    // Allows interruptions again, and calls `exit`. If the connection to the back-end was lost during the match,
    // restarts the app instead, because the app reconnects when it starts.
    void End(bool mustRestart, const Exit& exit);

private:
    AssetBundleLibrary& bundles;
    IMetagameClient& metagame;
    const Utils::RemoteConfigurationUtil& configuration;
    const Exit restart;
    IMetagameClient::HandlerPointer displaced;
};

}  // namespace Gameplay
