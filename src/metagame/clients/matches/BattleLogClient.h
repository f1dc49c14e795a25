#pragma once

#include "core/tasks/RequestCanceler.h"
#include "metagame/caches/matches/BattleLogCache.h"
#include "metagame/clients/BackendClient.h"

namespace Metagame {

// The player's last matches.
class BattleLogClient final : public BackendClient, public Utils::ICancelableClient {
public:
    explicit BattleLogClient(Services services) : BackendClient(std::move(services)) {}

    // While the cache is fresh it answers at once, without a request: then the number is -1.
    int GetBattleLogs(Success<const std::vector<BattleLogEntry>&> success, Failure failure = {});
    void CancelRequest(int request) override { services->queue.CancelRequest(request); }
};

}  // namespace Metagame
