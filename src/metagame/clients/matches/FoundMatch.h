#pragma once

#include "match/data/MatchmakingData.h"
#include "metagame/clients/ClientServices.h"
#include "metagame/clients/matches/IMatchmakingClient.h"

namespace Marrowvale {
class Preferences;
}

namespace Metagame {

// Reads the gameplay settings of a match that the back-end has found. Also stores them on the device, for matches
// without a back-end.
Gameplay::GameRemoteConfig TakeRemoteConfig(const boost::json::object& found, Marrowvale::Preferences& preferences);

// The address of a match server. If proxyAddress ("host:port") isn't empty, the connection goes through this proxy. An
// invalid proxyAddress is logged and ignored.
struct MatchAddress {
    std::string matchId, ip;
    uint16_t port = 0;
    std::string proxyAddress;
    bool takesMatchTokens = false;  // otherwise it gets the access token
};
std::unique_ptr<Gameplay::IGameplayClient> CreateGameplayClient(const ClientServices& services,
                                                                const MatchAddress& address, bool suggestConsumable);

// A match that the back-end has found. FromJson throws a DataError if the match can't be played.
struct FoundMatch {
    MatchmakingData match;
    std::unique_ptr<Gameplay::IGameplayClient> client;
    Gameplay::GameRemoteConfig remoteConfig;

    static FoundMatch FromJson(const ClientServices& services, const boost::json::object& found,
                               const std::string& tourId, bool suggestConsumable);
};

}  // namespace Metagame
