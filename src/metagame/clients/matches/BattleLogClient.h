#pragma once

#include "core/tasks/RequestCanceler.h"
#include "metagame/caches/matches/BattleLogCache.h"
#include "metagame/clients/BackendClient.h"

namespace Metagame {

// Requests the player's latest matches.
class BattleLogClient final : public BackendClient, public Utils::ICancelableClient {
public:
    explicit BattleLogClient(Services services) : BackendClient(std::move(services)) {}

    // Requests the player's latest matches, and returns the id of the request. If the cached matches are recent enough,
    // calls `success` directly and returns -1.
    int GetBattleLogs(Success<const std::vector<BattleLogEntry>&> success, Failure failure = {});
    void CancelRequest(int request) override { services->queue.CancelRequest(request); }
};

}  // namespace Metagame
