#pragma once

#include "match/data/MatchmakingData.h"
#include "metagame/clients/ClientServices.h"
#include "metagame/clients/matches/IMatchmakingClient.h"

namespace Marrowvale {
class Preferences;
}

namespace Metagame {

// Reads the gameplay settings from the description of a found match. Also stores them on the device, so that matches
// without a back-end use the same settings.
Gameplay::GameRemoteConfig TakeRemoteConfig(const boost::json::object& found, Marrowvale::Preferences& preferences);

// The address of a match server. If proxyAddress isn't empty, the client connects through this proxy ("host:port"). If
// the proxy's address is invalid, the client logs an error and connects directly.
struct MatchAddress {
    std::string matchId, ip;
    uint16_t port = 0;
    std::string proxyAddress;
    bool takesMatchTokens = false;  // whether the match server accepts match tokens instead of access tokens
};
std::unique_ptr<Gameplay::IGameplayClient> CreateGameplayClient(const ClientServices& services,
                                                                const MatchAddress& address, bool suggestConsumable);

// A match that the back-end has found for the player. FromJson throws a DataError if the match can't be played.
struct FoundMatch {
    MatchmakingData match;
    std::unique_ptr<Gameplay::IGameplayClient> client;
    Gameplay::GameRemoteConfig remoteConfig;

    static FoundMatch FromJson(const ClientServices& services, const boost::json::object& found,
                               const std::string& tourId, bool suggestConsumable);
};

}  // namespace Metagame
