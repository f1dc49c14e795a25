#pragma once

#include "metagame/clients/BackendClient.h"
#include "metagame/clients/people/PlayerProfile.h"

namespace Metagame {

// Shows players to each other.
class MetagameProfileClient final : public BackendClient {
public:
    explicit MetagameProfileClient(Services services) : BackendClient(std::move(services)) {}

    // The player's own is known here, and told at once.
    void GetPlayerProfile(const std::string& publicId, Success<const PlayerProfile&> success, Failure failure = {});
};

}  // namespace Metagame
