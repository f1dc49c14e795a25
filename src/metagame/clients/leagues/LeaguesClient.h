#pragma once

#include "metagame/caches/account/LifetimeEvents.h"
#include "metagame/clients/BackendClient.h"

namespace Metagame {

struct LeagueRankingInfo;
struct PlayerLeagueInfo;
struct PurchaseReward;

// The league that the player is in.
class LeaguesClient final : public BackendClient {
public:
    explicit LeaguesClient(Services services);

    // At once or never.
    void GetTopnLeague(Success<const LeagueRankingInfo&> success, Success<> failure = {},
                       std::optional<int> timeoutSeconds = {});
    // For a page that waits for it.
    void LoadRanking(Success<const LeagueRankingInfo&> success, Success<> failure = {});
    // Once the league has closed: brings the reward, and the next league.
    void ChangeLeague(Success<const PurchaseReward&, const LeagueRankingInfo&, const PlayerLeagueInfo&> success,
                      Success<> failure = {});

    // The rank that the player had before he went to play, kept over runs; 0 without one.
    void SetOldLeagueRank(int32_t rank) { lifeTimeEvents.SetLongData(OldLeagueRank, rank); }
    int32_t GetOldLeagueRank() const { return static_cast<int32_t>(lifeTimeEvents.GetLongData(OldLeagueRank)); }

private:
    static constexpr const char* OldLeagueRank = "oldLeagueRank";

    LifetimeEvents lifeTimeEvents;
};

}  // namespace Metagame
