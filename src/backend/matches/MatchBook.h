#pragma once

#include <array>
#include <functional>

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

// What somebody pays for a match.
struct Stake {
    int64_t coins = 0;
    int32_t gems = 0;

    FIELDS(coins, gems)
};

// A match that this back-end has asked for, and what became of it.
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
    std::string event = {};  // the tournament or the Bullseye event that it belongs to
    int32_t rematchCount = 0;
    Marrowvale::DateTime startedAt = {}, endedAt = {};
    std::string winnerId = {}, loserId = {};
    int32_t winnerPoints = 0;
    int32_t loserPoints = 0;
    bool hasForfeited = false;  // somebody
    std::string replayUrl = {};
    boost::json::value history = boost::json::object();  // how players see it later
    // These columns stay empty: what is of use for some minutes is kept among the answers, which are forgotten.
    boost::json::value invitation = boost::json::object();
    std::string answer = {};

    const Stake& StakeOf(const std::string& player) const { return player == playerA ? stakeA : stakeB; }

    FIELDS(matchId, serverId, room, kind, state, playerA, playerB, stakeA, stakeB, tourId, event, rematchCount,
           startedAt, endedAt, winnerId, loserId, winnerPoints, loserPoints, hasForfeited, replayUrl, history,
           invitation, answer)
};

// One side of a match that has ended.
struct Side {
    const MatchRecord& match;
    const protos::MatchEndedTeamPlayer& played;
    const Stake& stake;
    int32_t points, opponentPoints;
    bool hasWon;
    bool isBot;
    bool isFair;  // the winner had the strings that he has played with
};

// The matches of all players. What one is worth to those who played it, the topic of its kind says.
class MatchBook {
public:
    // What it is given must outlive it.
    MatchBook(Database& database, Players& players, const Rooms& rooms, const ConfigFiles& configs)
        : database(database), players(players), rooms(rooms), configs(configs) {}

    // Pays the player his prize, and writes into his outcome what differs from before.
    using Settle = std::function<void(Player& player, const Side& side, protos::MatchEndedPlayer& outcome)>;
    void SettleBy(MatchKind kind, Settle settle) { settlements.at(static_cast<size_t>(kind)) = std::move(settle); }
    // False when the game counts for nothing.
    using SettleBullseye = std::function<bool(Player& player, const MatchRecord& match, int32_t score,
                                              protos::BullseyeMatchEndedResult& result)>;
    SettleBullseye settleBullseye;
    // What a game at the targets costs: a ticket, taken (1) or given back (-1).
    std::function<void(const MatchRecord& match, int32_t sign)> takeTicket;

    // The players pay their stakes. Who has spent his coins since he asked for the match plays for what he has left.
    void Begin(MatchRecord match);
    // Once it waits for its players. Whoever was in its place has lost his match, as its server has begun anew, and
    // gets his stake back.
    void Invite(const std::string& matchId, const boost::json::object& invitation);
    // What its players are told of it. Empty until it waits for them.
    boost::json::object InvitationTo(const std::string& matchId);
    // The outcome for everybody in the report. Only the first one of a match changes accounts: a second is
    // answered as the first was.
    protos::MatchEndedResponse End(const protos::MatchEndedArg& report, MatchKind kind);
    protos::BullseyeMatchEndedResult End(const protos::BullseyeMatchEndedArg& report);
    // The players get their stakes back.
    void Cancel(const std::string& matchId);

    std::optional<MatchRecord> Find(const std::string& matchId) {
        return database.SelectOne<MatchRecord>("WHERE matchId = ?", matchId);
    }
    // The match that he can go back to. Closes those whose server is gone.
    std::optional<MatchRecord> FindRunning(const std::string& publicId);
    // From the latest on.
    std::vector<MatchRecord> FindEnded(const std::string& publicId, int32_t most);
    // Those whom he has played with.
    std::vector<std::string> OpponentsOf(const std::string& publicId, MatchKind kind, Marrowvale::DateTime since);
    // How the player sees them, as a JSON array.
    std::string HistoryOf(const std::string& publicId, int32_t most);

private:
    // For a report that comes again.
    template <class Message>
    void KeepResult(const std::string& matchId, const Message& result);
    template <class Message>
    Message RecallResult(const std::string& matchId);
    // Takes the stakes from the players, or gives them back.
    void Take(const MatchRecord& match, int32_t sign = 1);
    // No more coins than there are, as the match then says.
    void TakeStakes(MatchRecord& match);

    Database& database;
    Players& players;
    const Rooms& rooms;
    const ConfigFiles& configs;
    Answers answers{database, configs};
    std::array<Settle, 4> settlements;
};

}  // namespace Backend
