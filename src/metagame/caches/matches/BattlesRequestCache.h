#pragma once

#include <optional>
#include <vector>

#include "match/data/MatchmakingData.h"
#include "metagame/caches/MetagameCache.h"
#include "model/people/UIRankingEntry.h"

namespace Metagame {

// One of the two players in a match between friends.
struct BattleTeamMemberInfo {
    std::string PublicId;
    std::string Name;
    std::string ImageUrl;
    bool IsPlayer = false;  // the player of this device
    std::string RegionFlag;

    static BattleTeamMemberInfo FromJson(const boost::json::object& json, const std::string& playersPublicId);
    static BattleTeamMemberInfo From(const UIRankingEntry& entry);
};

// A player's request for a match with a friend. The match starts once both have joined.
struct BattleRequestInfo {
    std::string MatchId;
    std::string TourId;
    BattleTeamMemberInfo TeamA, TeamB;
    std::vector<std::string> Joined;  // public ids

    const BattleTeamMemberInfo& PlayerTeam() const { return TeamA.IsPlayer ? TeamA : TeamB; }
    const BattleTeamMemberInfo& OpponentTeam() const { return TeamA.IsPlayer ? TeamB : TeamA; }
    bool HasMember(const std::string& publicId) const {
        return TeamA.PublicId == publicId || TeamB.PublicId == publicId;
    }
    bool HasTeam(const BattleTeamMemberInfo& team) const { return &team == &TeamA || &team == &TeamB; }
    bool HasJoined(const std::string& publicId) const;
    // Adding a player twice, or removing one who hasn't joined, only logs an error.
    void AddPlayerOnBattle(const std::string& publicId);
    void RemovePlayerFromBattle(const std::string& publicId);
};

class IBattleRequestsCacheReadonly : public ICacheDelegate<IBattleRequestsCacheReadonly> {
public:
    virtual const std::vector<BattleRequestInfo>& GetRequests() const = 0;
    // Friends' requests that were new in the last player payload, so no push has announced them.
    virtual std::vector<BattleRequestInfo> GetMissed() const = 0;
    // Requests that the player has already joined.
    virtual std::vector<BattleRequestInfo> GetWaitingBattles() const = 0;
    // Returns the removed request, if there was one.
    virtual std::optional<BattleRequestInfo> RemoveRequest(const std::string& matchId) = 0;
};

// Observers are notified only when a complete player payload arrives.
class BattlesRequestCache : public MetagameCache<IBattleRequestsCacheReadonly> {
public:
    explicit BattlesRequestCache(std::string playersPublicId) : playerId(std::move(playersPublicId)) {}

    // Reads the requests in a complete player payload. Null empties the cache.
    void UpdateCache(const boost::json::value& data) override;
    BattleRequestInfo AddRequest(const boost::json::object& json);
    // Notes that the player has joined this match.
    void UpdateRequest(const std::string& matchId);

    const std::vector<BattleRequestInfo>& GetRequests() const override { return requests; }
    std::vector<BattleRequestInfo> GetMissed() const override { return missed; }
    std::vector<BattleRequestInfo> GetWaitingBattles() const override;
    std::optional<BattleRequestInfo> RemoveRequest(const std::string& matchId) override;
    std::optional<BattleRequestInfo> RemoveRequestByCancellerId(const std::string& publicId);
    // Removes all requests between these two players, and returns how many there were.
    size_t RemoveRequestByMatchData(const MatchmakingData& match);

private:
    std::optional<BattleRequestInfo> RemoveFirst(auto isWanted);

    std::string playerId;
    std::vector<BattleRequestInfo> requests, missed;
};

}  // namespace Metagame
