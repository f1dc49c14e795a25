#pragma once

#include "match/building/MatchServices.h"
#include "server/bullseye/BullseyeMatchServer.h"

namespace Gameplay {
struct GameRemoteConfig;
}

namespace Server {

// Creates the match world for a Bullseye match on the match server. It doesn't run until the session starts it.
GameMatch CreateBullseyeServerMatch(const Gameplay::MatchServices& services,
                                    const Gameplay::GameRemoteConfig& remoteConfig, BullseyeMatchServer& session,
                                    const std::vector<std::string>& deck);

}  // namespace Server
