#pragma once

#include <string>

#include "core/net/PitayaCodes.h"
#include "metagame/caches/CacheCollection.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"

namespace Marrowvale {

// Call this when the back-end has refused a tournament sign-up or a tournament match. If the round has already closed,
// stores a message about this, which the hub shows after the refusal has restarted the game. The restart also restores
// the coins and gems that the player has paid.
inline void NoteTournamentRefusal(const UIViewControllerFactory& screens, const std::string& code) {
    if (code != Server::PitayaCodes::Conflict) return;
    const ScreenServices& services = screens.services;
    MatchWarning(Preferences::Of(services.engine), *services.caches.Account)
        .Remember(screens.Say("tournaments_too_late"));
}

}  // namespace Marrowvale
