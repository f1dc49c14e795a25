#pragma once

#include "backend/players/Leaderboards.h"
#include "backend/players/Standings.h"
#include "backend/topics/Services.h"

namespace Backend {

// The league that every player is in, which pays by ranks each week and sends him up or down; the ranking of
// his tour, which only pays; and that of all players.
class Leagues {
public:
    explicit Leagues(const Services& services);

    // What a player has won in a match of a tour.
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
    Seat TourRankOf(const Player& player);
    boost::json::object RankingOf(const Seat& seat);
    boost::json::object Describe(const Seat& seat);

    const Services& services;
    Leaderboards boards;
    Standings standings;
    std::string bestPlayers;  // the answer of some seconds
    std::chrono::steady_clock::time_point bestPlayersUntil{};
};

}  // namespace Backend
