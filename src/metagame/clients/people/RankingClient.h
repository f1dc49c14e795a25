#pragma once

#include "core/tasks/RequestCanceler.h"
#include "metagame/clients/BackendClient.h"
#include "model/people/UIRankingEntry.h"

namespace Metagame {

// Requests the global ranking of players from the back-end. Each function returns the id of its request.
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
    // Like GetGlobalRankingAroundPlayer, but also returns the player's friends, and other players who are online.
    int GetRankingWithFriends(Success<const Rows&> success, Failure failure = {}) const {
        return Get(Around, {{"withCompany", true}}, std::move(success), std::move(failure));
    }
    void CancelRequest(int request) override { services->queue.CancelRequest(request); }

private:
    static constexpr const char* Around = "metagame.rankingHandler.getPlayersAroundPlayerGlobal";
    int Get(const std::string& route, boost::json::object body, Success<const Rows&> success, Failure failure) const;
};

}  // namespace Metagame
