#pragma once

#include "metagame/clients/BackendClient.h"
#include "model/MetagamePrize.h"
#include "model/leagues/PlayerLeague.h"

namespace Metagame {

// How the player has ended in a ranking that has closed.
struct PlayerTourRankSettlementInfo {
    std::string Type;  // the tour's id
    std::string PublicId;
    int32_t Rank = 0;
    int32_t Earnings = 0;
    bool RewardTag = false;  // it brings something

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("type", self.Type);
        visit("playerId", self.PublicId);
        visit("rank", self.Rank);
        visit("earnings", self.Earnings);
        visit("rewardTag", self.RewardTag);
    }
};

// The rankings of the tours.
class TourRankClient final : public BackendClient {
public:
    explicit TourRankClient(Services services) : BackendClient(std::move(services)) {}

    // With the player's own row, if he is in it.
    void GetTourRank(const std::string& tourId,
                     Success<const std::vector<LeaguePlayerEntry>&, const std::optional<LeaguePlayerEntry>&> success,
                     Success<> failure = {});
    // Settles the rankings that have closed. There may be no prize.
    void TourRankChange(
        Success<const std::vector<PlayerTourRankSettlementInfo>&, const std::optional<MetagamePrize>&> success,
        Success<> failure = {});
};

}  // namespace Metagame
