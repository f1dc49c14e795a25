#pragma once

#include "core/tasks/RequestCanceler.h"
#include "metagame/clients/BackendClient.h"
#include "model/people/UIRankingEntry.h"

namespace Metagame {

// The best players of the world, and those around the player. Each operation tells the number of its request.
class RankingClient final : public BackendClient, public Utils::ICancelableClient {
public:
    using Rows = std::vector<UIRankingEntry>;

    explicit RankingClient(Services services) : BackendClient(std::move(services)) {}

    int GetGlobalRanking(Success<const Rows&> success, Failure failure = {}) const {
        return Get("metagame.rankingHandler.getTopnGlobal", {}, std::move(success), std::move(failure));
    }
    int GetGlobalRankingAroundPlayer(Success<const Rows&> success, Failure failure = {}) const {
        return Get(Around, {}, std::move(success), std::move(failure));
    }
    // Among them, in the order of ranks, whom he has played as a friend, and who is here.
    int GetCompanyAroundPlayer(Success<const Rows&> success, Failure failure = {}) const {
        return Get(Around, {{"withCompany", true}}, std::move(success), std::move(failure));
    }
    void CancelRequest(int request) override { services->queue.CancelRequest(request); }

private:
    static constexpr const char* Around = "metagame.rankingHandler.getPlayersAroundPlayerGlobal";
    int Get(const std::string& route, boost::json::object body, Success<const Rows&> success, Failure failure) const;
};

}  // namespace Metagame
