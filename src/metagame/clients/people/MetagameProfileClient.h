#pragma once

#include "metagame/clients/BackendClient.h"
#include "metagame/clients/people/PlayerProfile.h"

namespace Metagame {

// Loads the public profiles of players.
class MetagameProfileClient final : public BackendClient {
public:
    explicit MetagameProfileClient(Services services) : BackendClient(std::move(services)) {}

    // The player's own profile comes from the caches, without a request.
    void GetPlayerProfile(const std::string& publicId, Success<const PlayerProfile&> success, Failure failure = {});
};

}  // namespace Metagame
