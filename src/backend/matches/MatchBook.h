#pragma once

#include <array>
#include <functional>
#include <set>

#include "backend/connector/Answers.h"
#include "backend/matches/MatchKind.h"
#include "backend/matches/Rooms.h"
#include "backend/players/Players.h"
#include "platform/data/Fields.h"

namespace protos {
class BullseyeMatchEndedArg;
class BullseyeMatchEndedResult;
class MatchEndedArg;
class MatchEndedPlayer;
class MatchEndedResponse;
class MatchEndedTeamPlayer;
}  // namespace protos

namespace Backend {

// The price that a player pays to take part in a match.
struct Stake {
    int64_t coins = 0;
    int32_t gems = 0;

    FIELDS(coins, gems)
};

// A match that this back-end has requested from a match server.
struct MatchRecord {
    static constexpr const char* Table = "matches";
    enum class State { Running, Ended, Cancelled };

    std::string matchId = {};
    std::string serverId = {};
    int32_t room = 0;
    MatchKind kind = MatchKind::Tour;
    State state = State::Running;
    std::string playerA = {}, playerB = {};  // public ids
    Stake stakeA = {}, stakeB = {};
    std::string tourId = {};
    std::string event = {};  // the id of the tournament or Bullseye event, if any
    int32_t rematchCount = 0;
    Marrowvale::DateTime startedAt = {}, endedAt = {};
    std::string winnerId = {}, loserId = {};
    int32_t winnerPoints = 0;
    int32_t loserPoints = 0;
    bool hasForfeited = false;  // whether one of the players has forfeited
    std::string replayUrl = {};
    boost::json::value history = boost::json::object();  // the match's entry in the players' match histories
    // The next two columns are no longer used. The class Answers stores their content now, because it's needed only for
    // some minutes.
    boost::json::value invitation = boost::json::object();
    std::string answer = {};

    const Stake& StakeOf(const std::string& player) const { return player == playerA ? stakeA : stakeB; }

    FIELDS(matchId, serverId, room, kind, state, playerA, playerB, stakeA, stakeB, tourId, event, rematchCount,
           startedAt, endedAt, winnerId, loserId, winnerPoints, loserPoints, hasForfeited, replayUrl, history,
           invitation, answer)
};

// The result of an ended match from one player's point of view.
struct Side {
    const MatchRecord& match;
    const protos::MatchEndedTeamPlayer& played;
    const Stake& stake;
    int32_t points, opponentPoints;
    bool hasWon;
    bool isBot;
    bool isFair;  // the winner owned the racket strings that they used
};

// Records the matches of all players, from start to end. For each kind of match, a callback decides what the players
// win.
class MatchBook {
public:
    // All objects passed here must outlive this one.
    MatchBook(Database& database, Players& players, const Rooms& rooms, const ConfigFiles& configs)
        : database(database), players(players), rooms(rooms), configs(configs) {}

    // Gives the player their prize. Adds details, such as newly unlocked tours, to `outcome`, which is sent to the
    // match server.
    using Settle = std::function<void(Player& player, const Side& side, protos::MatchEndedPlayer& outcome)>;
    void SettleBy(MatchKind kind, Settle settle) { settlements.at(static_cast<size_t>(kind)) = std::move(settle); }
    // Gives the player the reward for a Bullseye match. Returns false if the match doesn't count.
    using SettleBullseye = std::function<bool(Player& player, const MatchRecord& match, int32_t score,
                                              protos::BullseyeMatchEndedResult& result)>;
    SettleBullseye settleBullseye;
    // Takes the ticket for a Bullseye match from the player (if `sign` is 1), or gives it back (-1).
    std::function<void(const MatchRecord& match, int32_t sign)> takeTicket;
    // Gives the player all prizes of ended Bullseye matches that the player's game hasn't claimed, and saves the
    // player.
    std::function<void(Player& player)> grantMissedPrizes;

    // Records a new match and takes the players' stakes. If a player can no longer afford the full stake, takes what
    // they have left.
    void Begin(MatchRecord match);
    // Records that a match server has created the match, and stores the invitation for its players. If an older match
    // in the same slot still counts as running, the server must have restarted. In this case, the older match is
    // cancelled, and its players get their stakes back. Throws a DataError if the match wasn't recorded.
    void Invite(const std::string& matchId, const boost::json::object& invitation);
    // Cancels a match to which nobody was invited, so that its players can look for another one at once. If the
    // database fails, doesn't throw, but lets FindRunning cancel the match later.
    void GiveUp(const std::string& matchId);
    // Returns the invitation that the players receive, with the server's address and the opponent. Returns an empty
    // object until the server has created the match.
    boost::json::object InvitationTo(const std::string& matchId);
    // Ends a match and returns the outcome for all players in the report. If the match's end has been reported before,
    // changes nothing and returns the same response again.
    protos::MatchEndedResponse End(const protos::MatchEndedArg& report, MatchKind kind);
    protos::BullseyeMatchEndedResult End(const protos::BullseyeMatchEndedArg& report);
    // Cancels a running match and gives the players their stakes back.
    void Cancel(const std::string& matchId);

    std::optional<MatchRecord> Find(const std::string& matchId) {
        return database.SelectOne<MatchRecord>("WHERE matchId = ?", matchId);
    }
    // Returns the running match that the player can rejoin, if there is one. Cancels the player's matches that their
    // match servers no longer report as running, for example after a restart.
    std::optional<MatchRecord> FindRunning(const std::string& publicId);
    // Returns the player's latest matches, the newest first.
    std::vector<MatchRecord> FindEnded(const std::string& publicId, int32_t most);
    // Returns the public ids of the player's opponents in ended matches of this kind that started at `since` or later.
    std::vector<std::string> OpponentsOf(const std::string& publicId, MatchKind kind, Marrowvale::DateTime since);
    // Returns the player's match history as a JSON array.
    std::string HistoryOf(const std::string& publicId, int32_t most);

private:
    // The next two functions store and load the response to a match server's report, in case the server sends the
    // report again.
    template <class Message>
    void KeepResult(const std::string& matchId, const Message& result);
    template <class Message>
    Message RecallResult(const std::string& matchId);
    // Takes the stakes from the players (if `sign` is 1), or gives them back (-1).
    void Take(const MatchRecord& match, int32_t sign = 1);
    // Takes the stakes from the players. If a player has fewer coins than their stake, reduces the stake in the record.
    void TakeStakes(MatchRecord& match);

    Database& database;
    Players& players;
    const Rooms& rooms;
    const ConfigFiles& configs;
    Answers answers{database, configs};
    std::array<Settle, 4> settlements;
    std::set<std::string> givenUp;  // the ids of matches that GiveUp could not cancel
};

}  // namespace Backend
