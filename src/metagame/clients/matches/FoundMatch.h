#pragma once

#include "match/data/MatchmakingData.h"
#include "metagame/clients/ClientServices.h"
#include "metagame/clients/matches/IMatchmakingClient.h"

namespace Marrowvale {
class Preferences;
}

namespace Metagame {

// How the back-end wants the match that it has found to run. The device remembers it, for matches without a
// back-end.
Gameplay::GameRemoteConfig TakeRemoteConfig(const boost::json::object& found, Marrowvale::Preferences& preferences);

// Connects to a match, directly or by a proxy's "host:port". Throws a DataError for what is none.
struct MatchAddress {
    std::string matchId, ip;
    uint16_t port = 0;
    std::string proxyAddress;
    bool takesMatchTokens = false;  // in place of access tokens
};
std::unique_ptr<Gameplay::IGameplayClient> CreateGameplayClient(const ClientServices& services,
                                                                const MatchAddress& address, bool suggestConsumable);

// What the back-end's push about a found match says. Throws a DataError for one that cannot be played.
struct FoundMatch {
    MatchmakingData match;
    std::unique_ptr<Gameplay::IGameplayClient> client;
    Gameplay::GameRemoteConfig remoteConfig;

    static FoundMatch FromJson(const ClientServices& services, const boost::json::object& found,
                               const std::string& tourId, bool suggestConsumable);
};

}  // namespace Metagame
