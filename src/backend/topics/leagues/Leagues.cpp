#include "backend/topics/leagues/Leagues.h"

#include "backend/players/Dates.h"
#include "backend/players/Prizes.h"
#include "backend/topics/people/People.h"
#include "core/util/SimpleJson.h"

namespace Backend {

using boost::json::array;
using boost::json::object;

namespace {

constexpr const char* League = "league";
constexpr const char* TourRank = "tourRank";
constexpr int32_t Zone = 7;  // number of promoted players, and also of relegated ones
constexpr int32_t MostRows = 100;

// Returns the reward in gems for this rank. Players without earnings get none, even if nobody else has earned anything.
int32_t GemReward(const Metagame::LeagueInfoHolder& league, int64_t earnings, int32_t rank) {
    const auto* reward = earnings > 0 ? league.GetPositionsReward(rank) : nullptr;
    return reward ? reward->HardCurrency : 0;
}

// Returns true if the player in this row of a ranking has earned anything.
bool HasEarnings(const boost::json::value& row) { return row.at("earnings").as_int64() > 0; }

}  // namespace

Leagues::Leagues(const Services& services)
    : services(services), boards(services.database, services.configs), standings(services.database) {
    Routes& routes = services.routes;
    routes.Change("metagame.leagueHandler.getTopnLeague", this, &Leagues::GetLeague);
    routes.Change("metagame.leagueHandler.changeLeague", this, &Leagues::ChangeLeague);
    routes.Change("metagame.tourRankHandler.getTopnTourRank", this, &Leagues::GetTourRank);
    routes.Change("metagame.tourRankHandler.changeTourRank", this, &Leagues::ChangeTourRank);
    routes.Serve("metagame.rankingHandler.getTopnGlobal", this, &Leagues::GetBestPlayers);
    routes.Serve("metagame.rankingHandler.getPlayersAroundPlayerGlobal", this, &Leagues::GetNeighbours);
    services.payload.Add("league", [this](const Player& player) {
        const Seat seat = SkipIdleWeek(player, LeagueOf(player));
        object league = Describe(seat);
        league["type"] = boards.LeagueOf(seat);
        return league;
    });
    services.payload.Add("playerTourRank", [this](const Player& player) { return Describe(TourRankOf(player)); });
}

Seat Leagues::LeagueOf(const Player& player) {
    if (auto seat = boards.FindSeat(player.publicId, League)) return *seat;
    const auto today = services.configs.Today();
    return Enter(player, today->LeaguesConfig.LeaguesInfo().front());
}

Seat Leagues::Enter(const Player& player, const Metagame::LeagueInfoHolder& league) {
    return boards.TakeSeat(player.publicId, League, league.Type, league.FullLeagueSize, league.Difficulty);
}

Seat Leagues::SkipIdleWeek(const Player& player, const Seat& seat) {
    if (boards.IsOpen(seat) || std::ranges::any_of(boards.Ranking(seat.board), HasEarnings)) return seat;
    const auto today = services.configs.Today();
    boards.Settle(seat);
    return Enter(player, today->LeaguesConfig.GetLeagueInfo(boards.LeagueOf(seat)));
}

Seat Leagues::TourRankOf(const Player& player) {
    const auto today = services.configs.Today();
    const std::string tourId = today->TourConfig.GetHighestUnlockedTour(player.maxTrophies).TourId;
    const auto seat = boards.FindSeat(player.publicId, TourRank);
    // If the player's current ranking has closed, the player leaves it only after receiving the reward. If it's still
    // open, the player leaves it only after reaching another tour.
    if (seat && (boards.IsOpen(*seat) ? seat->type == tourId : !seat->isSettled)) return *seat;
    const auto* ranking = today->TourRankConfig.GetTourRankInfoByTourId(tourId);
    return boards.TakeSeat(player.publicId, TourRank, tourId, ranking ? ranking->FullRankSize : MostRows);
}

void Leagues::Earn(const Player& player, int32_t coins) {
    LeagueOf(player);
    TourRankOf(player);
    boards.Earn(player.publicId, League, coins);
    boards.Earn(player.publicId, TourRank, coins);
}

object Leagues::Describe(const Seat& seat) {
    return {{"leaderboardId", seat.board},
            {"type", seat.type},
            {"validUntil", DateText(seat.validUntil)},
            {"rank", boards.RankOf(seat)}};
}

// Returns the ranking, and how many of its players would be promoted and relegated if the week ended now. Players
// without earnings aren't promoted. If the league isn't full, fewer players are relegated.
object Leagues::RankingOf(const Seat& seat) {
    const auto today = services.configs.Today();
    const auto& all = today->LeaguesConfig.LeaguesInfo();
    const auto findLeague = [&](const Seat& one) {
        return std::ranges::find(all, boards.LeagueOf(one), &Metagame::LeagueInfoHolder::Type);
    };
    const auto league = findLeague(seat);
    array players = boards.Ranking(seat.board);
    // Add each player's reward, because leagues with few players share a ranking, and clients don't know who is in
    // which league.
    std::map<std::string, Seat> seats;
    for (Seat& other : services.database.Select<Seat>("WHERE board = ?", seat.board))
        seats[other.player] = std::move(other);
    for (auto& row : players) {
        object& player = row.as_object();
        const Seat& own = seats.at(Utils::Get<std::string>(player, "publicId"));
        player["hardCurrency"] = GemReward(*findLeague(own), own.earnings, Utils::Get<int32_t>(player, "rank"));
    }
    int64_t up = 0, down = 0;
    if (std::next(league) != all.end()) {
        up = std::min<int64_t>(std::ranges::count_if(players, HasEarnings), Zone);
    }
    if (league != all.begin()) down = std::max<int64_t>(std::ssize(players) - (league->FullLeagueSize - Zone), 0);
    return {{"players", std::move(players)}, {"up", up}, {"down", down}};
}

Reply Leagues::GetLeague(Player& player, const Body&) { return RankingOf(LeagueOf(player)); }

Reply Leagues::ChangeLeague(Player& player, const Body&) {
    const Seat former = LeagueOf(player);
    if (boards.IsOpen(former)) return {Codes::Conflict, "The league has not closed yet"};
    const auto today = services.configs.Today();
    const auto& all = today->LeaguesConfig.LeaguesInfo();
    const int32_t rank = boards.RankOf(former);
    object payload = RankingOf(former);
    const int64_t up = payload.at("up").as_int64(), down = payload.at("down").as_int64();
    const auto league = std::ranges::find(all, boards.LeagueOf(former), &Metagame::LeagueInfoHolder::Type);
    const int32_t gems = GemReward(*league, former.earnings, rank);
    auto next = league;
    if (rank <= up) {
        ++next;
    } else if (down > 0 && rank > league->FullLeagueSize - Zone) {
        --next;
    }
    boards.Settle(former);
    player.hardCurrency += gems;
    const Seat seat = Enter(player, *next);
    payload["playerLeague"] = Describe(seat);
    payload["rankingReward"] = object{{"hardCurrency", gems}};
    return payload;
}

Reply Leagues::GetTourRank(Player& player, const Body& body) {
    const Seat own = TourRankOf(player);
    const std::string tourId = Utils::GetWithDefault(body, "tour_id", own.type);
    const auto shown = tourId == own.type
                           ? std::optional(own)
                           : services.database.SelectOne<Seat>("WHERE kind = ? AND type = ? AND validUntil = ?",
                                                               TourRank, tourId, own.validUntil);
    object payload = {{"players", shown ? boards.Ranking(shown->board) : array()}};
    if (tourId == own.type) {
        payload["playerRank"] = object{{"publicId", player.publicId},
                                       {"name", player.name},
                                       {"earnings", own.earnings},
                                       {"rank", boards.RankOf(own)},
                                       {"regionFlag", player.regionFlag}};
    }
    return payload;
}

Reply Leagues::ChangeTourRank(Player& player, const Body&) {
    const auto today = services.configs.Today();
    Prize sum;
    array settled;
    for (const Seat& seat : boards.FindUnsettled(player.publicId, TourRank)) {
        const int32_t rank = boards.RankOf(seat);
        const auto* ranking = today->TourRankConfig.GetTourRankInfoByTourId(seat.type);
        const bool hasReward = ranking && seat.earnings > 0 && rank <= ranking->MaxRank();
        if (hasReward) {
            const Prize prize = Prize::Of(ranking->GetReward(rank));
            sum.softCurrency += prize.softCurrency;
            sum.hardCurrency += prize.hardCurrency;
            for (const auto& [rarity, count] : prize.items) sum.items[rarity] += count;
            for (const auto& [id, count] : prize.fixedItems) sum.fixedItems[id] += count;
        }
        settled.push_back(object{{"playerId", player.publicId},
                                 {"rank", rank},
                                 {"earnings", seat.earnings},
                                 {"type", seat.type},
                                 {"rewardTag", hasReward}});
        boards.Settle(seat);
    }
    object payload = {{"playerTourRank", Describe(TourRankOf(player))}, {"playerOwnTourRanks", std::move(settled)}};
    if (!sum.IsEmpty()) payload["reward"] = Grant(player, sum, *today);
    return payload;
}

Reply Leagues::GetBestPlayers(const Player&, const Body&) {
    constexpr std::chrono::seconds Freshness{5};
    const auto now = std::chrono::steady_clock::now();
    if (now >= bestPlayersUntil) {
        bestPlayers = Platform::Json::Write(object{{"players", RankingRows(services, standings.Best(MostRows))}});
        bestPlayersUntil = now + Freshness;
    }
    Reply reply;
    reply.text = bestPlayers;
    return reply;
}

// Returns this player and those who rank just above and below. If the request asks for them, adds friends and other
// players who are online.
Reply Leagues::GetNeighbours(const Player& player, const Body& body) {
    auto [firstRank, players] = standings.Around(player.publicId, player.trophies, MostRows);
    array rows = RankingRows(services, players, firstRank);
    if (Utils::GetWithDefault(body, "withCompany", false)) {
        std::vector<std::string> company = CompanyOf(services, player.publicId);
        std::erase_if(company, [&players = players](const std::string& id) {
            return std::ranges::find(players, id, &Person::publicId) != players.end();
        });
        for (Person& other : services.database.Select<Person>(
                 "INDEXED BY people WHERE publicId IN (SELECT value FROM json_each(?))", company)) {
            rows.push_back(RankingRow(services, other, standings.RankOf(other)));
            players.push_back(std::move(other));
        }
        std::ranges::sort(rows, {}, [](const auto& row) { return row.at("rank").as_int64(); });
    }
    services.sessions.Watch(player.publicId, players);
    return object{{"players", std::move(rows)}};
}

}  // namespace Backend
