#pragma once

#include "metagame/caches/account/LifetimeEvents.h"
#include "metagame/clients/BackendClient.h"

namespace Metagame {

struct LeagueRankingInfo;
struct PlayerLeagueInfo;
struct PurchaseReward;

// Sends requests about the player's league to the back-end.
class LeaguesClient final : public BackendClient {
public:
    explicit LeaguesClient(Services services);

    // Requests the ranking of the player's league. Fails immediately if the connection is lost.
    void GetTopnLeague(Success<const LeagueRankingInfo&> success, Success<> failure = {},
                       std::optional<int> timeoutSeconds = {});
    // Like GetTopnLeague, but repeats the request after a lost connection. Used by screens that can wait for the
    // ranking.
    void LoadRanking(Success<const LeagueRankingInfo&> success, Success<> failure = {});
    // Moves the player to their next league after the current one has closed. Calls `success` with the reward, the
    // closed league's ranking, and the new league.
    void ChangeLeague(Success<const PurchaseReward&, const LeagueRankingInfo&, const PlayerLeagueInfo&> success,
                      Success<> failure = {});

    // The next two functions store and return the player's rank before their latest match. It is kept on the device,
    // and is 0 if unknown.
    void SetOldLeagueRank(int32_t rank) { lifeTimeEvents.SetLongData(OldLeagueRank, rank); }
    int32_t GetOldLeagueRank() const { return static_cast<int32_t>(lifeTimeEvents.GetLongData(OldLeagueRank)); }

private:
    static constexpr const char* OldLeagueRank = "oldLeagueRank";

    LifetimeEvents lifeTimeEvents;
};

}  // namespace Metagame
