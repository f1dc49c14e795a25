/*
 * Declares event functions with empty bodies, so an implementation overrides the events it handles
 * and calls to the others do nothing. Events from browsing and entering a tournament mostly take
 * the tournament and a league, later ones take the player's own tournament, and the Bullseye ones
 * identify their event by a string id.
 */
#pragma once

#include <cstdint>
#include <string>

namespace Metagame {
// Declarations are enough because the functions take these types by reference or pointer. Code
// that looks inside them needs their full definitions.
class PlayerTournamentInfo;
class TournamentBracketInfo;
class TournamentInfo;
struct TournamentLeagueInfo;
struct TournamentPlayerEntry;
struct TournamentRewardInfo;
}  // namespace Metagame

namespace Analytics {

// Analytics events about tournaments and about Bullseye, a target practice that is open for a limited time.
class IEventAnalytics {
public:
    using Tournament = Metagame::TournamentInfo;
    using League = Metagame::TournamentLeagueInfo;
    using PlayerTournament = Metagame::PlayerTournamentInfo;

    // Lets an implementation be destroyed through a pointer to this interface.
    virtual ~IEventAnalytics() = default;

    // Mark overrides with `override`. Since the base function isn't pure, a mismatched signature
    // would otherwise compile and calls through the interface would end up in this empty body.
    virtual void ClickedEvents(const std::string& location) {}
    virtual void ClickedTournamentRules(const Tournament& tournament) {}
    // If `tournament` is null, this logs an error and sends no event.
    virtual void ClickedTournamentReward(const Tournament* tournament, const Metagame::TournamentRewardInfo& reward,
                                         const std::string& location) {}
    virtual void ClickedTournamentLeague(const Tournament& tournament, const League& league, bool canEnroll) {}
    virtual void ClickedEnterTournament(const Tournament& tournament, const League& league) {}
    virtual void EnteredTournament(const Tournament& tournament, const League& league, int32_t softCost,
                                   int32_t hardCost) {}
    virtual void CancelEnterTournament(const Tournament& tournament, const League& league, const std::string& reason) {}
    virtual void TournamentEventPopupSeen(const Tournament& tournament, const League& league) {}
    virtual void TournamentEventPopupLetsGo(const Tournament& tournament, const League& league) {}
    virtual void TournamentEventPopupClosed(const Tournament& tournament, const League& league) {}

    virtual void ClickedTournamentPrizes(const PlayerTournament& tournament) {}
    virtual void ClickedTournamentPlayer(const PlayerTournament& tournament,
                                         const Metagame::TournamentPlayerEntry& entry) {}
    virtual void ClickedTryAgain(const PlayerTournament& tournament) {}
    virtual void SeenTournamentRoundResult(const PlayerTournament& tournament,
                                           const Metagame::TournamentBracketInfo& bracket, bool disqualified) {}
    // The hard currency comes first here, whereas EnteredTournament takes the soft cost first.
    // Both are int32_t, so the compiler won't notice swapped arguments.
    virtual void CollectedTournamentRewards(const PlayerTournament& tournament, int32_t hardCurrency,
                                            int32_t softCurrency) {}

    // The Bullseye functions take plain ids instead of tournament objects. In the next two, the
    // event id goes before the match id, and both are strings.
    virtual void ClickedBullseyeButtonEvent(const std::string& eventId, int32_t matchCount) {}
    virtual void StartBullseyeMatchEvent(const std::string& eventId, const std::string& matchId, int32_t matchCount,
                                         int32_t trophies) {}
    // `prize` is the index of the prize that the player has won, or negative if they haven't won any.
    virtual void FinishBullseyeMatchEvent(const std::string& eventId, const std::string& matchId, int32_t matchCount,
                                          int32_t score, int32_t prize, int32_t trophies) {}
};

}  // namespace Analytics
