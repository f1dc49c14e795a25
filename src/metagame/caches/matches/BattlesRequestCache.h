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
    bool IsPlayer = false;  // whether this is the player of this device
    std::string RegionFlag;

    static BattleTeamMemberInfo FromJson(const boost::json::object& json, const std::string& playersPublicId);
    static BattleTeamMemberInfo From(const UIRankingEntry& entry);
};

// A challenge from one player to a friend. The match starts once both players have joined.
struct BattleRequestInfo {
    std::string MatchId;
    std::string TourId;
    BattleTeamMemberInfo TeamA, TeamB;
    std::vector<std::string> Joined;  // public ids of the players who have joined

    const BattleTeamMemberInfo& PlayerTeam() const { return TeamA.IsPlayer ? TeamA : TeamB; }
    const BattleTeamMemberInfo& OpponentTeam() const { return TeamA.IsPlayer ? TeamB : TeamA; }
    bool HasMember(const std::string& publicId) const {
        return TeamA.PublicId == publicId || TeamB.PublicId == publicId;
    }
    bool HasTeam(const BattleTeamMemberInfo& team) const { return &team == &TeamA || &team == &TeamB; }
    bool HasJoined(const std::string& publicId) const;
    // The next two functions change the list of players who have joined. If there is nothing to change, they log an
    // error.
    void AddPlayerOnBattle(const std::string& publicId);
    void RemovePlayerFromBattle(const std::string& publicId);
};

class IBattleRequestsCacheReadonly : public ICacheDelegate<IBattleRequestsCacheReadonly> {
public:
    virtual const std::vector<BattleRequestInfo>& GetRequests() const = 0;
    // Returns the challenges about which the player hasn't been notified yet. They came with the player's data after a
    // login, and not as push messages.
    virtual std::vector<BattleRequestInfo> GetMissed() const = 0;
    // Returns the challenges for which the player has already joined the match.
    virtual std::vector<BattleRequestInfo> GetWaitingBattles() const = 0;
    // Removes a challenge and returns it, or returns nothing if it is unknown.
    virtual std::optional<BattleRequestInfo> RemoveRequest(const std::string& matchId) = 0;
};

// The challenges between this player and their friends. Only UpdateCache notifies the observers.
class BattlesRequestCache : public MetagameCache<IBattleRequestsCacheReadonly> {
public:
    explicit BattlesRequestCache(std::string playersPublicId) : playerId(std::move(playersPublicId)) {}

    // Replaces all challenges with those in `data`, which contains the player's whole account. If `data` is null,
    // removes all challenges.
    void UpdateCache(const boost::json::value& data) override;
    BattleRequestInfo AddRequest(const boost::json::object& json);
    // Records that the player has joined this match.
    void UpdateRequest(const std::string& matchId);

    const std::vector<BattleRequestInfo>& GetRequests() const override { return requests; }
    std::vector<BattleRequestInfo> GetMissed() const override { return missed; }
    std::vector<BattleRequestInfo> GetWaitingBattles() const override;
    std::optional<BattleRequestInfo> RemoveRequest(const std::string& matchId) override;
    std::optional<BattleRequestInfo> RemoveRequestByCancellerId(const std::string& publicId);
    // Removes all challenges between the two players of this match. Returns how many were removed.
    size_t RemoveRequestByMatchData(const MatchmakingData& match);

private:
    std::optional<BattleRequestInfo> RemoveFirst(auto isWanted);

    std::string playerId;
    std::vector<BattleRequestInfo> requests, missed;
};

}  // namespace Metagame
