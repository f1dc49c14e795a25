#pragma once

#include <map>
#include <tuple>

#include "backend/players/Players.h"
#include "platform/data/Fields.h"

namespace Backend {

// A player's entry on a leaderboard.
struct Seat {
    static constexpr const char* Table = "seats";

    std::string board;
    std::string player;
    std::string kind;  // the kind of leaderboard, such as "league"
    std::string type;  // the id of the league or tour
    Marrowvale::DateTime validUntil;
    int32_t earnings = 0;
    Marrowvale::DateTime reachedAt;  // with equal earnings, the earlier player ranks higher
    bool isSettled = false;          // whether the player has received the reward
    int32_t difficulty = 0;          // the league's difficulty, in case the league is removed

    FIELDS(board, player, kind, type, validUntil, earnings, reachedAt, isSettled, difficulty)
};

// Weekly leaderboards with a limited number of players each.
class Leaderboards {
public:
    // The arguments must outlive this object.
    Leaderboards(Database& database, const ConfigFiles& configs) : database(database), configs(configs) {}

    // Returns the player's latest entry on a leaderboard of this kind. Ignores entries for future weeks, which exist if
    // the back-end's clock was ahead for a while.
    std::optional<Seat> FindSeat(const std::string& player, const std::string& kind);
    // Returns the type of the entry's league. If that league was removed from the game, returns the next easier one.
    // Players without an entry belong to the easiest league.
    std::string LeagueOf(const std::optional<Seat>& seat) const;
    // Adds the player to one of this week's leaderboards that isn't full, or to a new one. Leagues with few players
    // share their leaderboards.
    Seat TakeSeat(const std::string& player, const std::string& kind, const std::string& type, int32_t boardSize,
                  int32_t difficulty = 0);
    // Adds to the player's earnings, unless the leaderboard has closed.
    void Earn(const std::string& player, const std::string& kind, int32_t earnings);
    // Returns the player's entries on closed leaderboards for which the player hasn't received the reward yet.
    std::vector<Seat> FindUnsettled(const std::string& player, const std::string& kind);
    void Settle(Seat seat);

    bool IsOpen(const Seat& seat) const { return configs.Now() <= seat.validUntil; }
    int32_t RankOf(const Seat& seat);
    boost::json::array Ranking(const std::string& board);

private:
    // A leaderboard that might still have room, and its number of players.
    struct Filling {
        std::string board;
        int64_t seats = 0;
    };

    Database& database;
    const ConfigFiles& configs;
    // The leaderboards that new players are added to. The key consists of a leaderboard's kind, such as "league", its
    // type, which is the id of the league or tour, and its closing date. If leagues share a leaderboard, its type is
    // the easiest of them.
    std::map<std::tuple<std::string, std::string, Marrowvale::DateTime>, Filling> filling;
};

}  // namespace Backend
