#pragma once

#include "match/building/MatchServices.h"
#include "server/bullseye/BullseyeMatchServer.h"

namespace Gameplay {
struct GameRemoteConfig;
}

namespace Server {

// The world that decides a match of target practice. It comes back at rest and without a score; the session starts it.
GameMatch CreateBullseyeServerMatch(const Gameplay::MatchServices& services,
                                    const Gameplay::GameRemoteConfig& remoteConfig, BullseyeMatchServer& session,
                                    const std::vector<std::string>& deck);

}  // namespace Server
