/*
 * Swaps the back-end's connection handler for one of the null type during a match, and keeps the
 * real one in `displaced`, which also serves as the flag that silence is on.
 */
#include "court/match/MatchSilence.h"

#include "net/metagame/NullMetagameClient.h"

namespace Gameplay {

void MatchSilence::Begin() {
    bundles.SetAllowDownloads(false);
    // A second Begin() must not store the null handler as the original.
    if (!configuration.EnableSilentMetagameReconnection || displaced) return;
    displaced = metagame.Handler();
    metagame.SetHandler(std::make_shared<NullMetagameClientHandler>());
    Begun();
}

void MatchSilence::End(bool mustRestart, const Exit& exit) {
    const bool wasSilent = displaced != nullptr;
    if (displaced && !mustRestart) metagame.SetHandler(std::exchange(displaced, nullptr));
    // On this path downloads stay off and `exit` isn't called.
    if (wasSilent && !mustRestart && metagame.IsDisconnected()) return restart(false);
    bundles.SetAllowDownloads(true);
    if (exit) exit(mustRestart);
}

}  // namespace Gameplay
