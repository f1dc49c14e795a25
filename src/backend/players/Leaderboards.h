#pragma once

#include <map>
#include <tuple>

#include "backend/players/Players.h"
#include "platform/data/Fields.h"

namespace Backend {

// A player's place on a board.
struct Seat {
    static constexpr const char* Table = "seats";

    std::string board;
    std::string player;
    std::string kind;  // of boards, such as "league"
    std::string type;  // the league, or the tour
    Marrowvale::DateTime validUntil;
    int32_t earnings = 0;
    Marrowvale::DateTime reachedAt;  // of equal earnings the earlier are better
    bool isSettled = false;          // its reward was paid
    int32_t difficulty = 0;          // of the league, should that leave the game

    FIELDS(board, player, kind, type, validUntil, earnings, reachedAt, isSettled, difficulty)
};

// Rankings of some players each, which close at the end of a week.
class Leaderboards {
public:
    // What it is given must outlive it.
    Leaderboards(Database& database, const ConfigFiles& configs) : database(database), configs(configs) {}

    // The latest one that the player has of a kind, but for those that were taken while the back-end's clock was ahead.
    std::optional<Seat> FindSeat(const std::string& player, const std::string& kind);
    // The type of a seat's league. In place of one that is gone from the game it is the next easier one, and for
    // newcomers the easiest.
    std::string LeagueOf(const std::optional<Seat>& seat) const;
    // On a board of this week that has room.
    Seat TakeSeat(const std::string& player, const std::string& kind, const std::string& type, int32_t boardSize,
                  int32_t difficulty = 0);
    // Counts while the board is open.
    void Earn(const std::string& player, const std::string& kind, int32_t earnings);
    // Boards that have closed, whose rewards the player has not got.
    std::vector<Seat> FindUnsettled(const std::string& player, const std::string& kind);
    void Settle(Seat seat);

    bool IsOpen(const Seat& seat) const { return configs.Now() <= seat.validUntil; }
    int32_t RankOf(const Seat& seat);
    boost::json::array Ranking(const std::string& board);

private:
    // Boards are filled one after the other.
    struct Filling {
        std::string board;
        int64_t seats = 0;
    };

    Database& database;
    const ConfigFiles& configs;
    std::map<std::tuple<std::string, std::string, Marrowvale::DateTime>, Filling> filling;  // by kind, type and end
};

}  // namespace Backend
