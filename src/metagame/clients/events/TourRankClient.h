#pragma once

#include "metagame/clients/BackendClient.h"
#include "model/MetagamePrize.h"
#include "model/leagues/PlayerLeague.h"

namespace Metagame {

// The player's final result in a tour ranking that has closed.
struct PlayerTourRankSettlementInfo {
    std::string Type;  // the tour's id
    std::string PublicId;
    int32_t Rank = 0;
    int32_t Earnings = 0;
    bool RewardTag = false;  // whether the player gets a reward

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("type", self.Type);
        visit("playerId", self.PublicId);
        visit("rank", self.Rank);
        visit("earnings", self.Earnings);
        visit("rewardTag", self.RewardTag);
    }
};

// Requests the rankings of tours, and the rewards for them, from the back-end.
class TourRankClient final : public BackendClient {
public:
    explicit TourRankClient(Services services) : BackendClient(std::move(services)) {}

    // Requests the ranking of a tour. The first argument of `success` contains the ranking's rows, and the second one
    // the player's own row, if they are in the ranking.
    void GetTourRank(const std::string& tourId,
                     Success<const std::vector<LeaguePlayerEntry>&, const std::optional<LeaguePlayerEntry>&> success,
                     Success<> failure = {});
    // Requests the player's results in tour rankings that have closed. If there is a prize, adds it to the caches.
    void TourRankChange(
        Success<const std::vector<PlayerTourRankSettlementInfo>&, const std::optional<MetagamePrize>&> success,
        Success<> failure = {});
};

}  // namespace Metagame
