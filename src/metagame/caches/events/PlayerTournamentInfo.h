#pragma once

#include <list>
#include <optional>
#include <tuple>

#include "metagame/connection/Player.h"
#include "model/events/TournamentInfo.h"
#include "platform/loop/Event.h"

namespace Metagame {

enum class PlayerTournamentState : int32_t {
    Qualify,
    Final,
    WaitingToStart,
    WaitingResults,
    Disqualified,
    Claim,
    Finished,
    Unknown,
};

// A player in a tournament bracket.
struct TournamentPlayerEntry {
    int32_t Rank = 0;
    std::string Id;
    std::string Name;
    int32_t Score = 0;
    int32_t Balance = 0;
    int32_t TotalMatches = 0;
    std::string PictureUrl;
    std::string RegionFlag;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("rank", self.Rank);
        visit("publicId", self.Id);
        visit("name", self.Name);
        visit("score", self.Score);
        visit("balance", self.Balance);
        visit("totalMatches", self.TotalMatches);
        visit("providerUserPicURL", self.PictureUrl);
        visit("regionFlag", self.RegionFlag);
    }
};

struct TournamentMatchScoreInfo {
    int32_t Index = 0;
    int32_t PlayerScore = 0;
    int32_t OpponentScore = 0;

    int32_t Difference() const { return PlayerScore - OpponentScore; }
    // Orders matches from worst to best.
    friend bool operator<(const TournamentMatchScoreInfo& a, const TournamentMatchScoreInfo& b) {
        return std::tie(a.PlayerScore, b.OpponentScore, a.Index) < std::tie(b.PlayerScore, a.OpponentScore, b.Index);
    }
};

// The results of the player's matches in one round.
struct TournamentRoundScoreCardInfo {
    std::vector<TournamentMatchScoreInfo> Scores;
    int32_t LowestScore = 0;  // the index of the player's worst match, which an extra match can replace
    int32_t TotalScore = 0;
    int32_t OpponentTotalScore = 0;

    static TournamentRoundScoreCardInfo FromJson(const boost::json::object& bracket);
};

struct TournamentScoreCardInfo {
    std::vector<TournamentRoundScoreCardInfo> Rounds;
};

// A group of players who are ranked against each other in one round.
class TournamentBracketInfo {
public:
    // `round` and `player` must outlive the bracket.
    TournamentBracketInfo(const boost::json::object& json, const TournamentRoundInfo& round, const Player& player);
    TournamentBracketInfo(const TournamentBracketInfo&) = delete;

    const TournamentRoundInfo& Round;
    const std::string BracketId;
    TournamentRoundScoreCardInfo ScoreCard;
    bool Promoted = false;  // whether the round's results are final, even if the player didn't qualify
    bool Claimable = false;
    bool Claimed = false;
    int32_t BurnedMatches = 0;
    int32_t QualificationZoneSize = 0;
    std::vector<TournamentPlayerEntry> Players;
    // The player's current rank, and their rank before the last update. The latter is -1 if there hasn't been an update
    // yet.
    int32_t CurrentPlayerPosition = -1;
    int32_t PreviousPlayerPosition = -1;
    Platform::Event<> Updated;

    int32_t Size() const { return static_cast<int32_t>(Players.size()); }
    int32_t MaxMatches() const { return Round.MaxMatches; }
    bool IsQualified(int32_t rank) const { return rank <= QualificationZoneSize; }
    bool IsDisqualified(int32_t rank) const { return !IsQualified(rank); }
    // Returns the player with this public id, or an empty entry if they aren't in this bracket.
    const TournamentPlayerEntry& GetPlayer(const std::string& publicId) const;
    const TournamentPlayerEntry& PlayerEntry() const { return GetPlayer(player.PublicId()); }
    bool PlayedAllMatches() const { return PlayerEntry().TotalMatches >= MaxMatches(); }
    // Returns the number of the player's next match (starting at 1) and the number of matches in the round.
    std::pair<int32_t, int32_t> Match() const {
        return {std::min(PlayerEntry().TotalMatches + 1, MaxMatches()), MaxMatches()};
    }

    void UpdateData(const boost::json::object& json);
    void Update(const boost::json::object& json);  // like UpdateData, but also raises Updated
    void UpdatePlayerPosition();
    void ClaimedReward();

private:
    const Player& player;
};

// The tournament that the player has signed up for, their league, and one bracket for each round that they have
// reached.
class PlayerTournamentInfo {
public:
    // `player` and `clock` must outlive this object.
    PlayerTournamentInfo(const Player& player, const boost::json::object& json, const Utils::IClockUtil& clock);
    PlayerTournamentInfo(const PlayerTournamentInfo&) = delete;

    const TournamentInfo Tournament;
    const std::optional<TournamentLeagueInfo> League;
    std::list<TournamentBracketInfo> Brackets;
    bool IsDirty = false;  // whether a bracket is being refreshed

    const std::string& Id() const { return Tournament.Id; }
    // The functions from here to GetBracket return a bracket, or null if there is none: the latest one, the latest one
    // whose results are final, or the latest one in a round of this type.
    TournamentBracketInfo* LastBracket();
    const TournamentBracketInfo* LastBracket() const { return const_cast<PlayerTournamentInfo*>(this)->LastBracket(); }
    const TournamentBracketInfo* PromotedBracket() const;
    const TournamentBracketInfo* GetBracket(TournamentRoundType type) const;

    bool HasMatchesAvailable() const;
    int32_t CalculateNextMatchCost(const TournamentBracketInfo& bracket) const;
    PlayerTournamentState State() const;

    // Records that a bracket is being refreshed. Returns false if another refresh is already in progress.
    bool MarkDirty();
    // Call this if a refresh has failed after all retries, so that another one can start.
    void ClearDirty() { IsDirty = false; }
    // Updates one of the brackets with the back-end's reply to a refresh. Returns false if the player has no bracket
    // with the id in the reply.
    bool UpdateBracket(const boost::json::object& reply);

    std::string GetTitle(TournamentRoundType type, const Marrowvale::Localization& texts) const;
    std::string GetTitleName(TournamentRoundType type, const Marrowvale::Localization& texts) const;

private:
    const TournamentBracketInfo* FindLast(auto isWanted) const;
};

}  // namespace Metagame
