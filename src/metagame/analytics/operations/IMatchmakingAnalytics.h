#pragma once

#include <cstdint>
#include <string>

namespace Metagame {
class PlayerTournamentInfo;
}

namespace Analytics {

struct FoundOpponent {
    int32_t trophies = 0;
    bool isBot = false;
    int32_t matchQuality = 0;
    int32_t mu = 0;
    int32_t sigma = 0;
};

// Analytics events about matchmaking, from the main menu until a match starts. There are separate events for tournament
// matches and for matches between friends. All others are about normal matches, which are played on a tour: a level of
// the game with its own arena and entry fee.
class IMatchmakingAnalytics {
public:
    using PlayerTournament = Metagame::PlayerTournamentInfo;

    virtual ~IMatchmakingAnalytics() = default;

    virtual void PressedPlayOnMainMenu() {}
    // Reports that the player enters a tour. Later matchmaking events contain the time that has passed since then.
    virtual void PressedEnterTour(int32_t entryFee, int32_t tourNumber, int32_t totalTrophies,
                                  int32_t trophiesGainIfWin) {}
    virtual void EnteredMatchmaking(int32_t tourNumber) {}
    virtual void FoundMatch(int32_t tourNumber, const FoundOpponent& opponent, float maxTTL) {}
    virtual void EnteredMatchFromMatchmaking(int32_t tourNumber, const std::string& matchId,
                                             const FoundOpponent& opponent) {}
    virtual void PressedCancelMatchmaking(int32_t tourNumber) {}
    virtual void MinimizedMatchmaking(int32_t tourNumber) {}
    virtual void MatchmakingError(const std::string& error, const std::string& errorMessage, int32_t tourNumber) {}

    virtual void PressedEnterTournamentMatch(const PlayerTournament& tournament) {}
    virtual void EnteredTournamentMatchmaking(const PlayerTournament& tournament) {}
    virtual void FoundMatchOnTournamentMatchmaking(const PlayerTournament& tournament, const std::string& matchId,
                                                   const FoundOpponent& opponent, float maxTTL) {}
    virtual void EnteredMatchFromTournamentMatchmaking(const PlayerTournament& tournament, const std::string& matchId,
                                                       const FoundOpponent& opponent) {}
    virtual void PressedCancelTournamentMatchmaking(const PlayerTournament& tournament) {}
    virtual void MinimizedTournamentMatchmaking(const PlayerTournament& tournament) {}
    virtual void TournamentMatchmakingError(const PlayerTournament& tournament, const std::string& error,
                                            const std::string& errorMessage) {}

    virtual void EnteredMatchFromFriendsBattle(int32_t tourNumber, const std::string& matchId) {}
    virtual void FriendMatchmakingError(const std::string& error, const std::string& errorMessage) {}
    // `friendId` is the friend's public id.
    virtual void FriendMatchInvitationSent(const std::string& friendId) {}
    virtual void FriendMatchInvitationReceived(const std::string& friendId) {}
    virtual void FriendMatchInvitationAccepted(const std::string& friendId) {}
    virtual void FriendMatchInvitationRejected(const std::string& friendId) {}
    virtual void FriendMatchInvitationCancelled(const std::string& friendId) {}
};

}  // namespace Analytics
