/*
 * Reports what players do around tournaments and the Bullseye event, from opening the events tab
 * to collecting rewards. File-local helpers turn tournament, bracket and player entry data into
 * parameter lists, and the methods chain these with the player's standing before calling
 * SendEvent. The helpers cope with absent data, such as closed registration or a tournament
 * without a bracket, by returning a shorter list or a default entry, so the event is still sent.
 * Entering a tournament also reports the currency spent.
 */
#include "core/logging/Logger.h"
#include "metagame/analytics/AppAnalytics.h"

namespace Analytics {

namespace {

using Marrowvale::AnalyticsParameters;
using Metagame::TournamentRoundType;

// Identifies the tournament together with the league given by the caller, which need not be the
// one the player is in.
AnalyticsParameters Head(const Metagame::TournamentInfo& tournament, const Metagame::TournamentLeagueInfo& league) {
    return {
        {"TournamentId", tournament.Id}, {"TournamentLeague", league.Type}, {"TournamentEntryFee", league.EntryCost}};
}

// Returns a parameter with the time left to register, or none if registration isn't open.
AnalyticsParameters RegistrationTime(const Metagame::TournamentInfo& tournament) {
    const auto time = tournament.TimeToCloseRegistration();
    // The time is read only when the tournament is open and a time exists. Otherwise the list is
    // empty, so adding it changes nothing and the event has no SecondsRemaining key.
    if (tournament.State() != Metagame::TournamentState::OpenForRegistration || !time) return {};
    return {{"SecondsRemaining", *time}};
}

// Any round type other than None and Final is named "Qualification", including a value added to
// the enum later.
const char* NameOf(TournamentRoundType type) {
    if (type == TournamentRoundType::None) return "None";
    return type == TournamentRoundType::Final ? "Final" : "Qualification";
}

AnalyticsParameters BracketHead(const Metagame::PlayerTournamentInfo& tournament,
                                const Metagame::TournamentBracketInfo& bracket) {
    // A tournament without a league still sends TournamentLeague, as an empty string, because the
    // pointer is checked before use.
    return {{"BracketId", bracket.BracketId},
            {"BracketSize", bracket.Size()},
            {"TournamentId", tournament.Id()},
            {"TournamentLeague", tournament.League ? tournament.League->Type : std::string()},
            {"TournamentRound", NameOf(bracket.Round.RoundType())}};
}

// The prefix keeps two entries apart in one event: "Player" gives PlayerRanking, PlayerScore and
// PlayerMatches, while "EntryPlayer" gives EntryPlayerRanking and so on.
AnalyticsParameters Entry(const std::string& prefix, const Metagame::TournamentPlayerEntry& entry) {
    return {
        {prefix + "Ranking", entry.Rank}, {prefix + "Score", entry.Score}, {prefix + "Matches", entry.TotalMatches}};
}

// Describes the latest bracket and the time left in its round. Without a bracket only TournamentId
// is returned, so the bracket keys are missing from the event. SecondsRemaining here means round
// time, whereas RegistrationTime uses the same key for the time until registration closes.
AnalyticsParameters LastBracket(const Metagame::PlayerTournamentInfo& tournament) {
    const auto* bracket = tournament.LastBracket();
    if (!bracket) return {{"TournamentId", tournament.Id()}};
    return BracketHead(tournament, *bracket).Add({{"SecondsRemaining", bracket->Round.RemainingActiveTime()}});
}

// Gives a default entry when there is no bracket, so callers can read rank, score and matches
// without a check.
Metagame::TournamentPlayerEntry OwnEntry(const Metagame::PlayerTournamentInfo& tournament) {
    const auto* bracket = tournament.LastBracket();
    return bracket ? bracket->PlayerEntry() : Metagame::TournamentPlayerEntry();
}

}  // namespace

void AppAnalytics::ClickedEvents(const std::string& location) {
    const Metagame::TournamentCache& cache = caches->TournamentCache;
    Parameters parameters = Parameters({{"Location", location}})
                                .Add(Standing())
                                .Add({{"HasAvailableTournament", cache.HasAvailableTournament()},
                                      {"HasSignedTournament", cache.HasSignedTournament()}});
    const auto next = cache.NextTournament();
    // Registration time is added only if a tournament is available and a next one was found; the
    // second test guards the dereference. Add changes the list in place, so its result can be
    // ignored.
    if (cache.HasAvailableTournament() && next) parameters.Add(RegistrationTime(*next));
    SendEvent("EnteredEventsTab", parameters);
}
void AppAnalytics::ClickedTournamentRules(const Metagame::TournamentInfo& tournament) {
    SendEvent("ShowRulesClick", Standing().Add(RegistrationTime(tournament)));
}
void AppAnalytics::ClickedTournamentReward(const Metagame::TournamentInfo* tournament,
                                           const Metagame::TournamentRewardInfo& reward, const std::string& location) {
    // The tournament comes as a pointer here, unlike in the other click events. When it is null
    // the problem is logged and no event is sent, as both the id and the registration time need
    // it.
    if (!tournament) {
        Logger::LogError("TennisAnalytics ClickedTournamentReward error, tournament is null");
        return;
    }
    SendEvent(
        "TournamentRewardClick",
        Standing()
            .Add({{"TournamentId", tournament->Id}, {"TournamentRewardRank", reward.Rank}, {"Location", location}})
            .Add(RegistrationTime(*tournament)));
}
void AppAnalytics::ClickedTournamentLeague(const Metagame::TournamentInfo& tournament, const League& chosen,
                                           bool canEnroll) {
    SendEvent("TournamentLevelClick", Standing()
                                          .Add({{"TournamentId", tournament.Id},
                                                {"TournamentLeague", chosen.Type},
                                                {"EntryCost", chosen.EntryCost},
                                                {"CanEnter", canEnroll}})
                                          .Add(RegistrationTime(tournament)));
}
// Has the same parameters as EnteredTournament, so only the event name separates the click from
// the actual entry. No currency is reported at this point.
void AppAnalytics::ClickedEnterTournament(const Metagame::TournamentInfo& tournament, const League& chosen) {
    SendEvent("EnterTournamentClicked", Head(tournament, chosen).Add(Standing()).Add(RegistrationTime(tournament)));
}
void AppAnalytics::EnteredTournament(const Metagame::TournamentInfo& tournament, const League& chosen, int32_t softCost,
                                     int32_t hardCost) {
    SendEvent("EnteredTournament", Head(tournament, chosen).Add(Standing()).Add(RegistrationTime(tournament)));
    // Spending is reported as a negative change, so an entry cost of 500 is sent as -500. A cost
    // of 0 sends no variation event, which means a free entry produces only EnteredTournament. The
    // soft cost is widened to 64 bits before it is negated.
    if (softCost > 0) CoinsVariation(-int64_t{softCost}, "TournamentEntryCost");
    if (hardCost > 0) GemsVariation(-hardCost, "TournamentEntryCost");
}
void AppAnalytics::CancelEnterTournament(const Metagame::TournamentInfo& tournament, const League& chosen,
                                         const std::string& reason) {
    SendEvent("EnterTournamentFailed",
              Head(tournament, chosen).Add(Standing()).Add({{"Reason", reason}}).Add(RegistrationTime(tournament)));
}

// Shared by the seen, accepted and closed popup events, so the three carry identical keys and can
// be compared step by step.
AppAnalytics::Parameters AppAnalytics::Popup(const Metagame::TournamentInfo& tournament, const League& chosen) const {
    return Head(tournament, chosen).Add(Standing()).Add({{"HighestUnlockedTour", HighestTour().TourNumber}});
}
void AppAnalytics::TournamentEventPopupSeen(const Metagame::TournamentInfo& tournament, const League& chosen) {
    SendEvent("TournamentEventPopupSeen", Popup(tournament, chosen));
}
void AppAnalytics::TournamentEventPopupLetsGo(const Metagame::TournamentInfo& tournament, const League& chosen) {
    SendEvent("TournamentEventPopupLetsGo", Popup(tournament, chosen));
}
void AppAnalytics::TournamentEventPopupClosed(const Metagame::TournamentInfo& tournament, const League& chosen) {
    SendEvent("TournamentEventPopupClosed", Popup(tournament, chosen));
}

void AppAnalytics::ClickedTournamentPrizes(const PlayerTournament& tournament) {
    // The entry's fields are written out by hand so that PlayerMatches comes after the standing
    // parameters; Entry would put all three together. The key names are the same as Entry gives
    // with the "Player" prefix.
    const Metagame::TournamentPlayerEntry own = OwnEntry(tournament);
    SendEvent("PrizesTabShow", LastBracket(tournament)
                                   .Add({{"PlayerRanking", own.Rank}, {"PlayerScore", own.Score}})
                                   .Add(Standing())
                                   .Add({{"PlayerMatches", own.TotalMatches}}));
}
void AppAnalytics::ClickedTournamentPlayer(const PlayerTournament& tournament,
                                           const Metagame::TournamentPlayerEntry& entry) {
    // Holds two entries: the player's own from the last bracket, and the one that was clicked.
    // They may be the same entry if players click on themselves.
    SendEvent("PlayerEntryClicked", LastBracket(tournament)
                                        .Add(Entry("Player", OwnEntry(tournament)))
                                        .Add(Standing())
                                        .Add(Entry("EntryPlayer", entry)));
}
void AppAnalytics::ClickedTryAgain(const PlayerTournament& tournament) {
    SendEvent("TryAgainClicked", LastBracket(tournament).Add(Entry("Player", OwnEntry(tournament))).Add(Standing()));
}
// The caller chooses the bracket, and the player's entry is read from that same one. This lets the
// event describe a round that is no longer the last, which LastBracket and OwnEntry could not do.
void AppAnalytics::SeenTournamentRoundResult(const PlayerTournament& tournament,
                                             const Metagame::TournamentBracketInfo& bracket, bool disqualified) {
    SendEvent("RoundResult", BracketHead(tournament, bracket)
                                 .Add(Entry("Player", bracket.PlayerEntry()))
                                 .Add(Standing())
                                 .Add({{"Disqualified", disqualified}}));
}
void AppAnalytics::CollectedTournamentRewards(const PlayerTournament& tournament, int32_t hardCurrency,
                                              int32_t softCurrency) {
    const auto* bracket = tournament.LastBracket();
    // Uses BracketHead directly, so no remaining round time is sent. Without a bracket it falls
    // back to the tournament id, and OwnEntry then supplies default ranking, score and matches.
    // The prizes are only listed here; this method sends no currency variation events.
    SendEvent("CollectedTournamentRewards",
              (bracket ? BracketHead(tournament, *bracket) : Parameters({{"TournamentId", tournament.Id()}}))
                  .Add(Entry("Player", OwnEntry(tournament)))
                  .Add(Standing())
                  .Add({{"PrizeSoftCurrency", softCurrency}, {"PrizeHardCurrency", hardCurrency}}));
}

void AppAnalytics::ClickedBullseyeButtonEvent(const std::string& eventId, int32_t matchCount) {
    SendEvent("ClickedBullseyeButton", {{"EventId", eventId}, {"MatchCount", matchCount}});
}
// Common to the start and finish events, so both can be paired by EventId and MatchId. Trophies
// come from the caller, while tour and league are read from the object at the time of the call.
AppAnalytics::Parameters AppAnalytics::BullseyeMatch(const std::string& eventId, const std::string& matchId,
                                                     int32_t matchCount, int32_t trophies) const {
    return {{"EventId", eventId},
            {"MatchId", matchId},
            {"MatchCount", matchCount},
            {"HighestUnlockedTour", HighestTour().TourNumber},
            {"PlayerLeague", league.Type()},
            {"PlayerLeagueID", league.GetCurrentLeague().LeagueId},
            {"PlayerTrophies", trophies}};
}
void AppAnalytics::StartBullseyeMatchEvent(const std::string& eventId, const std::string& matchId, int32_t matchCount,
                                           int32_t trophies) {
    SendEvent("StartBullseyeMatch", BullseyeMatch(eventId, matchId, matchCount, trophies));
}
void AppAnalytics::FinishBullseyeMatchEvent(const std::string& eventId, const std::string& matchId, int32_t matchCount,
                                            int32_t score, int32_t prize, int32_t trophies) {
    // Repeats the start event's parameters and adds the result, so a finish event can be read
    // without its start event.
    SendEvent("FinishBullseyeMatch",
              BullseyeMatch(eventId, matchId, matchCount, trophies).Add({{"Score", score}, {"Prize", prize}}));
}

}  // namespace Analytics
