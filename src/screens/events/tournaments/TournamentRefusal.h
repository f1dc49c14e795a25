#pragma once

#include <string>

#include "core/net/PitayaCodes.h"
#include "metagame/caches/CacheCollection.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"

namespace Marrowvale {

// A round may have closed for the back-end while it is still open here. The game then begins anew, which brings back
// what the player has paid, and tells him why when he is in the hub.
inline void NoteTournamentRefusal(const UIViewControllerFactory& screens, const std::string& code) {
    if (code != Server::PitayaCodes::Conflict) return;
    const ScreenServices& services = screens.services;
    MatchWarning(Preferences::Of(services.engine), *services.caches.Account)
        .Remember(screens.Say("tournaments_too_late"));
}

}  // namespace Marrowvale
