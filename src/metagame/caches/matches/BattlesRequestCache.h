#pragma once

#include <optional>
#include <vector>

#include "match/data/MatchmakingData.h"
#include "metagame/caches/MetagameCache.h"
#include "model/people/UIRankingEntry.h"

namespace Metagame {

// One side of a match between friends.
struct BattleTeamMemberInfo {
    std::string PublicId;
    std::string Name;
    std::string ImageUrl;
    bool IsPlayer = false;  // who plays here
    std::string RegionFlag;

    static BattleTeamMemberInfo FromJson(const boost::json::object& json, const std::string& playersPublicId);
    static BattleTeamMemberInfo From(const UIRankingEntry& entry);
};

// A match that a player has asked a friend for. It begins when both have joined.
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
    // Both log what makes no sense.
    void AddPlayerOnBattle(const std::string& publicId);
    void RemovePlayerFromBattle(const std::string& publicId);
};

class IBattleRequestsCacheReadonly : public ICacheDelegate<IBattleRequestsCacheReadonly> {
public:
    virtual const std::vector<BattleRequestInfo>& GetRequests() const = 0;
    // Others' challenges that were new in the last player payload: nobody has told of them.
    virtual std::vector<BattleRequestInfo> GetMissed() const = 0;
    // Those that the player has joined already.
    virtual std::vector<BattleRequestInfo> GetWaitingBattles() const = 0;
    // The request that was there, if there was one.
    virtual std::optional<BattleRequestInfo> RemoveRequest(const std::string& matchId) = 0;
};

// Only a whole player payload notifies.
class BattlesRequestCache : public MetagameCache<IBattleRequestsCacheReadonly> {
public:
    explicit BattlesRequestCache(std::string playersPublicId) : playerId(std::move(playersPublicId)) {}

    // From a whole player payload; null empties the cache.
    void UpdateCache(const boost::json::value& data) override;
    BattleRequestInfo AddRequest(const boost::json::object& json);
    // The player has joined.
    void UpdateRequest(const std::string& matchId);

    const std::vector<BattleRequestInfo>& GetRequests() const override { return requests; }
    std::vector<BattleRequestInfo> GetMissed() const override { return missed; }
    std::vector<BattleRequestInfo> GetWaitingBattles() const override;
    std::optional<BattleRequestInfo> RemoveRequest(const std::string& matchId) override;
    std::optional<BattleRequestInfo> RemoveRequestByCancellerId(const std::string& publicId);
    // Those between these two players; how many there were.
    size_t RemoveRequestByMatchData(const MatchmakingData& match);

private:
    std::optional<BattleRequestInfo> RemoveFirst(auto isWanted);

    std::string playerId;
    std::vector<BattleRequestInfo> requests, missed;
};

}  // namespace Metagame
