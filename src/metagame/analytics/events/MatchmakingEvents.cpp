/*
 * Sends the events that follow a player from pressing play, through the search for an opponent,
 * into a bet, tournament or friend match. The two entry presses store a start time, enteredTour or
 * enteredTournament, and later steps report ElapsedTime as the distance from it, so a press has to
 * come before the steps it times. Builder methods gather the fields several steps share, and each
 * step adds its own before calling SendEvent. Where match types share an event name, MatchType
 * tells them apart. The invitation events describe the local player as either sender or receiver.
 */
#include "metagame/analytics/AppAnalytics.h"

namespace Analytics {

void AppAnalytics::PressedPlayOnMainMenu() { SendEvent("PressedPlayOnMain"); }

void AppAnalytics::PressedEnterTour(int32_t entryFee, int32_t tourNumber, int32_t totalTrophies,
                                    int32_t trophiesGainIfWin) {
    // Each press restarts the bet match clock. SinceEnteringTour and EnteredMatchFromMatchmaking
    // subtract this value from Now(), so without it they would measure from an earlier entry. The
    // tournament clock is a separate field and stays untouched.
    enteredTour = Now();
    SendEvent("PressedEnterTour", Parameters({{"EntryFee", entryFee},
                                              {"CoinsInWallet", player.SoftCurrency()},
                                              {"Tour", tourNumber},
                                              {"TotalTrophies", totalTrophies},
                                              {"HighestUnlockedTour", HighestTour().TourNumber},
                                              {"TrophiesGainIfWin", trophiesGainIfWin}})
                                      .Add(PlayerLeague()));
}

// Builds the fields shared by the bet match steps up to the found opponent, read afresh on each
// call. With enteredTour at 100 and Now() at 107, ElapsedTime is 7, in whatever unit Now() counts.
// The method is const and leaves the clock running, so cancelling or minimizing doesn't reset it.
AppAnalytics::Parameters AppAnalytics::SinceEnteringTour(int32_t tourNumber) const {
    return {{"ElapsedTime", Now() - enteredTour},
            {"MatchType", "BetMatch"},
            {"Tour", tourNumber},
            {"TotalTrophies", player.Trophies()}};
}
void AppAnalytics::EnteredMatchmaking(int32_t tourNumber) {
    // The tournament variant sends the same event name without Mu and Sigma, so a reader of
    // EnteredMatchmaking can expect the rating fields on BetMatch only.
    SendEvent(
        "EnteredMatchmaking",
        SinceEnteringTour(tourNumber)
            .Add({{"Region", Region()}, {"Ping", Pings()}, {"Mu", player.EloMu()}, {"Sigma", player.EloSigma()}}));
}
void AppAnalytics::FoundMatch(int32_t tourNumber, const FoundOpponent& opponent, float maxTTL) {
    // Tournaments report this step as FoundMatchFromMatchmaking, so a query over both match types
    // needs both names.
    SendEvent("FoundMatchOnMatchmaking", SinceEnteringTour(tourNumber)
                                             .Add({{"OpponentTotalTrophies", opponent.trophies},
                                                   {"Region", Region()},
                                                   {"MaxTTL", maxTTL},
                                                   {"IsBot", opponent.isBot},
                                                   {"MatchQuality", opponent.matchQuality}}));
}
void AppAnalytics::PressedCancelMatchmaking(int32_t tourNumber) {
    SendEvent("PressedCancelOnMatchmaking", SinceEnteringTour(tourNumber).Add({{"Region", Region()}}));
}
void AppAnalytics::MinimizedMatchmaking(int32_t tourNumber) {
    SendEvent("MinimizedOnMatchmaking", SinceEnteringTour(tourNumber).Add({{"Region", Region()}}));
}

void AppAnalytics::EnteredMatchFromMatchmaking(int32_t tourNumber, const std::string& matchId,
                                               const FoundOpponent& opponent) {
    // Bet, tournament and friend matches all send this event name, with MatchType set to BetMatch,
    // TournamentMatch or FriendMatch. The player's rating goes under PlayerMu and PlayerSigma
    // here, which keeps it apart from OpponentMu and OpponentSigma; EnteredMatchmaking and the
    // friend match use plain Mu and Sigma.
    SendEvent("EnteredMatchFromMatchmaking", Parameters({{"MatchId", matchId},
                                                         {"MatchType", "BetMatch"},
                                                         {"MatchCount", player.TotalMatches()},
                                                         {"Tour", tourNumber},
                                                         {"ElapsedTime", Now() - enteredTour},
                                                         {"TotalTrophies", player.Trophies()},
                                                         {"OpponentTotalTrophies", opponent.trophies},
                                                         {"Region", Region()}})
                                                 .Add(PlayerLeague())
                                                 .Add({{"IsBot", opponent.isBot},
                                                       {"MatchQuality", opponent.matchQuality},
                                                       {"PlayerMu", player.EloMu()},
                                                       {"PlayerSigma", player.EloSigma()},
                                                       {"OpponentMu", opponent.mu},
                                                       {"OpponentSigma", opponent.sigma}}));
}

void AppAnalytics::MatchmakingError(const std::string& error, const std::string& errorMessage, int32_t tourNumber) {
    // Lists its fields directly instead of using SinceEnteringTour, so an error carries no
    // ElapsedTime and doesn't depend on enteredTour having been set.
    SendEvent("ErrorOnMatchmaking", {{"Error", error},
                                     {"Message", errorMessage},
                                     {"MatchType", "BetMatch"},
                                     {"Tour", tourNumber},
                                     {"TotalTrophies", player.Trophies()},
                                     {"Region", Region()}});
}

void AppAnalytics::PressedEnterTournamentMatch(const PlayerTournament& tournament) {
    // Starts the tournament clock read by SinceEnteringTournament and FoundInTournament. It has to
    // be set on each entry, or their ElapsedTime would run from the previous one.
    enteredTournament = Now();
    // A tournament may have no League, and the test keeps that case from being dereferenced: a
    // registration fee of 50 is sent as 50, a missing League as 0. An EntryFee of 0 can therefore
    // mean a free match or no League.
    SendEvent("PressedEnterTournamentMatch",
              Parameters({{"EntryFee", tournament.League ? tournament.League->MatchRegistrationFee : 0}})
                  .Add(TournamentTerms(tournament))
                  .Add({{"CoinsInWallet", player.SoftCurrency()}, {"Region", Region()}}));
}

// Tournament counterpart of SinceEnteringTour, timed from enteredTournament. It adds Region
// itself, so its callers don't, whereas the bet match steps add Region on their own.
AppAnalytics::Parameters AppAnalytics::SinceEnteringTournament(const PlayerTournament& tournament) const {
    return Parameters({{"ElapsedTime", Now() - enteredTournament}, {"MatchType", "TournamentMatch"}})
        .Add(TournamentTerms(tournament))
        .Add({{"TotalTrophies", player.Trophies()}, {"Region", Region()}});
}
void AppAnalytics::EnteredTournamentMatchmaking(const PlayerTournament& tournament) {
    SendEvent("EnteredMatchmaking", SinceEnteringTournament(tournament).Add({{"Ping", Pings()}}));
}
void AppAnalytics::PressedCancelTournamentMatchmaking(const PlayerTournament& tournament) {
    SendEvent("PressedCancelOnMatchmaking", SinceEnteringTournament(tournament));
}
void AppAnalytics::MinimizedTournamentMatchmaking(const PlayerTournament& tournament) {
    SendEvent("MinimizedOnMatchmaking", SinceEnteringTournament(tournament));
}

// Shared by the found and entered steps, which gives both the same match, opponent and tournament
// fields. ElapsedTime is computed on each call, so the two events of one match differ by the time
// between them: found at 5 and entered at 9 means 4 spent in between.
AppAnalytics::Parameters AppAnalytics::FoundInTournament(const PlayerTournament& tournament, const std::string& matchId,
                                                         const FoundOpponent& opponent) const {
    return Parameters(
               {{"MatchId", matchId}, {"MatchType", "TournamentMatch"}, {"ElapsedTime", Now() - enteredTournament}})
        .Add(TournamentTerms(tournament))
        .Add({{"IsBot", opponent.isBot},
              {"TotalTrophies", player.Trophies()},
              {"OpponentTotalTrophies", opponent.trophies},
              {"Region", Region()}});
}
void AppAnalytics::FoundMatchOnTournamentMatchmaking(const PlayerTournament& tournament, const std::string& matchId,
                                                     const FoundOpponent& opponent, float maxTTL) {
    // MaxTTL is added here and not in FoundInTournament, so the entered event goes out without it.
    SendEvent("FoundMatchFromMatchmaking", FoundInTournament(tournament, matchId, opponent).Add({{"MaxTTL", maxTTL}}));
}
void AppAnalytics::EnteredMatchFromTournamentMatchmaking(const PlayerTournament& tournament, const std::string& matchId,
                                                         const FoundOpponent& opponent) {
    SendEvent("EnteredMatchFromMatchmaking", FoundInTournament(tournament, matchId, opponent));
}
void AppAnalytics::TournamentMatchmakingError(const PlayerTournament& tournament, const std::string& error,
                                              const std::string& errorMessage) {
    SendEvent("ErrorOnMatchmaking_Tournament",
              Parameters({{"Error", error}, {"Message", errorMessage}, {"MatchType", "TournamentMatch"}})
                  .Add(TournamentTerms(tournament))
                  .Add({{"TotalTrophies", player.Trophies()}, {"Region", Region()}}));
}

void AppAnalytics::EnteredMatchFromFriendsBattle(int32_t tourNumber, const std::string& matchId) {
    // IsBot is fixed to false, as no FoundOpponent is passed in to read it from; for the same
    // reason no opponent trophies or rating are sent.
    SendEvent("EnteredMatchFromMatchmaking", {{"MatchId", matchId},
                                              {"MatchType", "FriendMatch"},
                                              {"MatchCount", player.TotalMatches()},
                                              {"Tour", tourNumber},
                                              {"ElapsedTime", Now() - enteredTour},
                                              {"IsBot", false},
                                              {"Mu", player.EloMu()},
                                              {"Sigma", player.EloSigma()},
                                              {"Region", Region()}});
}
void AppAnalytics::FriendMatchmakingError(const std::string& error, const std::string& errorMessage) {
    SendEvent("ErrorOnMatchmaking_Friend",
              {{"Error", error}, {"Message", errorMessage}, {"MatchType", "FriendMatch"}, {"Region", Region()}});
}

void AppAnalytics::FriendMatchInvitationSent(const std::string& friendId) {
    SendEvent("FriendMatchInvitationSent", {{"SenderTrophies", player.Trophies()},
                                            {"SenderHighestUnlockedTour", HighestTour().TourNumber},
                                            {"SenderLeague", league.NameKey()},
                                            {"SenderLeagueId", league.GetCurrentLeague().LeagueId},
                                            {"SenderId", player.PublicId()},
                                            {"ReceiverId", friendId}});
}

// Mirror image of FriendMatchInvitationSent: the local player fills the Receiver fields and the id
// passed in becomes SenderId. Passing the local player's own id would put the same id on both
// sides.
AppAnalytics::Parameters AppAnalytics::Invitee(const std::string& senderId) const {
    return {{"ReceiverTrophies", player.Trophies()}, {"ReceiverHighestUnlockedTour", HighestTour().TourNumber},
            {"ReceiverLeague", league.NameKey()},    {"ReceiverLeagueId", league.GetCurrentLeague().LeagueId},
            {"ReceiverId", player.PublicId()},       {"SenderId", senderId}};
}
void AppAnalytics::FriendMatchInvitationReceived(const std::string& friendId) {
    SendEvent("FriendMatchInvitationReceived", Invitee(friendId));
}
void AppAnalytics::FriendMatchInvitationAccepted(const std::string& friendId) {
    SendEvent("FriendMatchInvitationAccepted", Invitee(friendId));
}
void AppAnalytics::FriendMatchInvitationRejected(const std::string& friendId) {
    SendEvent("FriendMatchInvitationRejected", Invitee(friendId));
}
// Reports this player as the receiver of the invitation, although they sent it, because existing evaluations of the
// event expect this.
void AppAnalytics::FriendMatchInvitationCancelled(const std::string& friendId) {
    SendEvent("FriendMatchInvitationCanceled", Invitee(friendId));
}

}  // namespace Analytics
