#pragma once

#include "backend/players/Leaderboards.h"
#include "backend/players/Standings.h"
#include "backend/topics/Services.h"

namespace Backend {

// Handles three kinds of rankings. The player's league gives rewards each week, and promotes or relegates players. The
// ranking of the player's tour only gives rewards. The ranking of all players shows who has the most trophies.
class Leagues {
public:
    explicit Leagues(const Services& services);

    // Adds the coins that a player has won in a tour match to the rankings of the week.
    void Earn(const Player& player, int32_t coins);

private:
    using Body = Routes::Body;

    Reply GetLeague(Player& player, const Body& body);
    Reply ChangeLeague(Player& player, const Body& body);
    Reply GetTourRank(Player& player, const Body& body);
    Reply ChangeTourRank(Player& player, const Body& body);
    Reply GetBestPlayers(const Player& player, const Body& body);
    Reply GetNeighbours(const Player& player, const Body& body);

    Seat LeagueOf(const Player& player);
    // Adds the player to one of this week's rankings of a league.
    Seat Enter(const Player& player, const Metagame::LeagueInfoHolder& league);
    // If this entry's ranking has closed and nobody there has earned anything, moves the player to a new ranking of the
    // same league, so that friends who only play each other don't see an empty result each week. Returns the player's
    // current entry.
    Seat SkipIdleWeek(const Player& player, const Seat& seat);
    Seat TourRankOf(const Player& player);
    boost::json::object RankingOf(const Seat& seat);
    boost::json::object Describe(const Seat& seat);

    const Services& services;
    Leaderboards boards;
    Standings standings;
    std::string bestPlayers;  // the reply, cached for some seconds
    std::chrono::steady_clock::time_point bestPlayersUntil{};
};

}  // namespace Backend
