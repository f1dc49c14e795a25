#pragma once

#include "metagame/clients/BackendClient.h"
#include "metagame/clients/people/PlayerProfile.h"

namespace Metagame {

// Loads the public profiles of players.
class MetagameProfileClient final : public BackendClient {
public:
    explicit MetagameProfileClient(Services services) : BackendClient(std::move(services)) {}

    // Loads a player's profile. The profile of this device's own player comes from the caches, and all others from the
    // back-end.
    void GetPlayerProfile(const std::string& publicId, Success<const PlayerProfile&> success, Failure failure = {});
};

}  // namespace Metagame
