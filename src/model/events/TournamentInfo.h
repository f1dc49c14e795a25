#pragma once

#include <algorithm>
#include <optional>

#include "core/time/ClockUtil.h"
#include "model/MetagamePrize.h"
#include "model/events/RankRewards.h"

namespace Marrowvale {
class Localization;
}

namespace Metagame {

enum class TournamentState : int32_t { Teaser, OpenForRegistration, ClosedForRegistration, Finished };
enum class TournamentRoundType : int32_t { None = -1, Qualification, Final };

// One round of a tournament. All times are in Unix seconds. The clock must outlive this object, because the functions
// compare the times with the current time.
class TournamentRoundInfo {
public:
    TournamentRoundInfo(const boost::json::object& json, const Utils::IClockUtil& clock);

    int64_t StartTime, EndTime;
    int64_t LimitTime;  // when the results become final
    int32_t MinMatches, MaxMatches;
    float QualifiedPercentage;  // fraction of players in a bracket who reach the next round; 0 in the final

    TournamentRoundType RoundType() const {
        return QualifiedPercentage > 0.0f ? TournamentRoundType::Qualification : TournamentRoundType::Final;
    }
    Marrowvale::DateTime StartDate() const { return Marrowvale::FromEpoch(StartTime); }
    Marrowvale::DateTime EndDate() const { return Marrowvale::FromEpoch(EndTime); }
    Marrowvale::DateTime LimitDate() const { return Marrowvale::FromEpoch(LimitTime); }

    int64_t Now() const { return clock->Now(); }
    bool Started() const { return StartTime < Now(); }
    bool Active() const { return StartTime < Now() && Now() <= EndTime; }
    bool Finished() const { return EndTime < Now(); }
    bool WaitingResults() const { return EndTime < Now() && Now() <= LimitTime; }
    int64_t TimeToStart() const { return std::max<int64_t>(StartTime - Now(), 0); }
    int64_t RemainingActiveTime() const { return std::max<int64_t>(EndTime - Now(), 0); }
    int32_t GetTotalQualified(int32_t bracketSize) const;

private:
    const Utils::IClockUtil* clock;
};

// The conditions and rewards of one league of a tournament. Players choose a league when they sign up for the
// tournament.
struct TournamentLeagueInfo : RankRewards {
    std::string NameKey;
    std::string Type;
    int32_t EntryCost = 0;  // in coins
    bool EntryBlocked = false;
    int32_t MatchRegistrationFee = 0;
    int32_t MatchReward = 0;
    int32_t BurnBaseCost = 0;  // price of the first match that exceeds the round's limit
    float BurnCostMultiplier = 0.0f;

    static TournamentLeagueInfo FromJson(const boost::json::object& json);

    std::string Name(const Marrowvale::Localization& texts) const;
    // Returns a text that shows what it costs to take part, and what players get for a win.
    std::string Costs(const Marrowvale::Localization& texts) const;
    // Returns the price of another match for a player who has already played `exceedingMatches` more matches than the
    // round allows.
    int32_t CalculateMatchCost(int32_t exceedingMatches) const;
};

// A tournament. It has qualification rounds, during which players can still sign up, and a final.
class TournamentInfo {
public:
    // Throws a DataError if a date is missing.
    TournamentInfo(const boost::json::object& json, const Utils::IClockUtil& clock);

    std::string Id;
    std::string NameKey;
    AssetInfo CustomizationAsset;
    std::string TourId;
    int64_t TeaserTime, RemovalTime;
    std::vector<TournamentRoundInfo> Rounds;  // sorted by start time
    std::vector<TournamentLeagueInfo> Leagues;

    Marrowvale::DateTime TeaserDate() const { return Marrowvale::FromEpoch(TeaserTime); }
    Marrowvale::DateTime RemovalDate() const { return Marrowvale::FromEpoch(RemovalTime); }
    std::string Name(const Marrowvale::Localization& texts) const;
    std::vector<TournamentLeagueInfo> EnabledLeagues() const;
    std::vector<TournamentRoundInfo> QualificationRounds() const;

    // The functions that return a `Round` return null if there is no such round.
    using Round = const TournamentRoundInfo*;
    Round FirstRound() const { return Rounds.empty() ? nullptr : &Rounds.front(); }
    Round LastRound() const { return Rounds.empty() ? nullptr : &Rounds.back(); }
    Round FinalRound() const;
    Round ActiveRound() const;
    bool HasActiveRound() const { return ActiveRound() != nullptr; }
    Round NextRound() const;
    Round DisplayRound() const;  // the active round, otherwise the next one, otherwise the last one
    Round NextQualificationRound() const { return NextRound(); }
    Round CurrentQualificationRound() const { return ActiveRound(); }

    std::optional<int64_t> TimeToOpenRegistration() const;
    std::optional<int64_t> TimeToCloseRegistration() const;
    int64_t RemainingRemovalTime() const { return std::max<int64_t>(RemovalTime - clock->Now(), 0); }

    // Returns Finished if the tournament has no final.
    TournamentState State() const;
    // Returns the league with this type. If there is none, returns the last league that players can enter, or nothing
    // if they can't enter any.
    std::optional<TournamentLeagueInfo> GetSuggestedLeague(const std::string& leagueType) const;

private:
    const Utils::IClockUtil* clock;
};

// Functions that return the names of tournament rounds for the screens.
namespace TournamentRoundExtensionUtil {

using Marrowvale::Localization;
std::string GetName(TournamentRoundType type, const Localization& texts);
std::string GetRoundName(TournamentRoundType type, const Localization& texts);
std::string GetBracketName(TournamentRoundType type, const std::string& leagueName, const Localization& texts);
std::string GetTitleName(TournamentRoundType type, const std::string& leagueName, const Localization& texts);

}  // namespace TournamentRoundExtensionUtil

}  // namespace Metagame
