#pragma once

#include <functional>

#include "core/bundles/AssetBundleLibrary.h"
#include "core/config/RemoteConfigurationUtil.h"
#include "net/metagame/IMetagameClient.h"

namespace Gameplay {

// Keeps everything else quiet while a match online is played: downloads, and the screens that tell of a lost
// back-end. A program has one, so that a rematch, which begins before the first match is left, finds the true
// handler again.
class MatchSilence {
public:
    using Exit = std::function<void(bool restart)>;

    // What is given by reference must outlive it. The restart begins the app anew.
    MatchSilence(AssetBundleLibrary& bundles, IMetagameClient& metagame,
                 const Utils::RemoteConfigurationUtil& configuration, Exit restart)
        : bundles(bundles), metagame(metagame), configuration(configuration), restart(std::move(restart)) {}

    // A back-end that was lost just before must not be waited for any more.
    Platform::Event<> Begun;

    void Begin();
    // Leaves the match by the exit. A back-end that was lost meanwhile has to be found again by a restart
    // instead.
    void End(bool mustRestart, const Exit& exit);

private:
    AssetBundleLibrary& bundles;
    IMetagameClient& metagame;
    const Utils::RemoteConfigurationUtil& configuration;
    const Exit restart;
    IMetagameClient::HandlerPointer displaced;
};

}  // namespace Gameplay
