#include "backend/storage/MatchBook.h"

#include <algorithm>

#include "GameServer/tennis-protos/PitayaCodes.h"
#include "GameServer/tennis-protos/match_ended.pb.h"

namespace Backend {

using State = MatchRecord::State;

namespace {

struct Stakes {
    int32_t trophies = 0;
    int32_t coins = 0;
};

Stakes WinOf(const Metagame::UITourInfoHolder& tour, int32_t trophies) {
    const int32_t room = std::max(tour.WinTrophiesLimit - trophies, 0);
    return {std::min(tour.WinTrophies, room), tour.Prize - tour.EntryFee};
}

Stakes LossOf(const Metagame::UITourInfoHolder& tour, int32_t trophies) {
    return {-std::min(tour.LossTrophies, trophies), -tour.EntryFee};
}

}  // namespace

MatchBook::MatchBook(Database& database, Players& players, const Metagame::TourConfig& tours)
    : database(database), players(players), tours(tours) {
    database.Run(
        "CREATE TABLE IF NOT EXISTS matches (match_id TEXT PRIMARY KEY, server_id TEXT NOT NULL, state INTEGER NOT NULL, "
        "winner_id TEXT, loser_id TEXT, winner_points INTEGER, loser_points INTEGER, replay_url TEXT) STRICT");
}

void MatchBook::Begin(const std::string& matchId, const std::string& serverId) {
    database.Run("INSERT INTO matches (match_id, server_id, state) VALUES (?, ?, ?)", matchId, serverId,
                 static_cast<int>(State::Running));
}

protos::MatchEndedResponse MatchBook::End(const protos::MatchEndedArg& report, bool isFriendMatch) {
    const auto idOf = [](const auto& team) { return team.empty() ? std::string() : team[0].publicid(); };
    const bool counts =
        database.Run("UPDATE matches SET state = ?, winner_id = ?, loser_id = ?, winner_points = ?, loser_points = ?, "
                     "replay_url = ? WHERE match_id = ? AND state = ?",
                     static_cast<int>(State::Ended), idOf(report.winnerteam()), idOf(report.loserteam()), report.winnerpoints(),
                     report.loserpoints(), report.replayurl(), report.matchid(), static_cast<int>(State::Running)) == 1;

    protos::MatchEndedResponse response;
    response.set_code(Server::PitayaCodes::OK);
    auto& outcomes = *response.mutable_payload()->mutable_players();
    const auto settle = [&](const protos::MatchEndedTeamPlayer& played, bool hasWon) {
        // Somebody without an account is a bot.
        std::optional<Player> account = players.FindByPublicId(played.publicid());
        Player player = account.value_or(Player{.trophies = played.trophies()});
        const Metagame::UITourInfoHolder tour = tours.GetTourById(played.tourid());
        const Stakes stakes = isFriendMatch ? Stakes() : hasWon ? WinOf(tour, player.trophies) : LossOf(tour, player.trophies);
        if (counts && account) {
            player.trophies += stakes.trophies;
            player.maxTrophies = std::max(player.maxTrophies, player.trophies);
            player.coins = std::max<int64_t>(player.coins + stakes.coins, 0);
            ++player.matches;
            players.Save(player);
        }
        protos::MatchEndedPlayer& outcome = outcomes[played.publicid()];
        outcome.set_tourid(played.tourid());
        outcome.set_trophies(player.trophies);
        outcome.set_trophiesdelta(stakes.trophies);
        outcome.set_softcurrency(player.coins);
        outcome.set_softcurrencydelta(stakes.coins);
        outcome.set_mu(Player::Mu);
        outcome.set_sigma(Player::Sigma);
        const auto& forfeiters = report.forfeiterpublicids();
        outcome.set_forfeited(std::ranges::find(forfeiters, played.publicid()) != forfeiters.end());
        (*outcome.mutable_tourinfo())[played.tourid()].set_trophies(player.trophies);
    };
    for (const auto& winner : report.winnerteam()) settle(winner, true);
    for (const auto& loser : report.loserteam()) settle(loser, false);
    return response;
}

void MatchBook::Cancel(const std::string& matchId) {
    database.Run("UPDATE matches SET state = ? WHERE match_id = ? AND state = ?", static_cast<int>(State::Cancelled), matchId,
                 static_cast<int>(State::Running));
}

std::optional<MatchRecord> MatchBook::Find(const std::string& matchId) {
    Rows row = database.Find(
        "SELECT server_id, state, winner_id, loser_id, winner_points, loser_points, replay_url FROM matches WHERE match_id = ?",
        matchId);
    if (!row.Next()) return std::nullopt;
    return MatchRecord{.matchId = matchId,
                       .serverId = row.Text(0),
                       .state = static_cast<State>(row.Integer(1)),
                       .winnerId = row.Text(2),
                       .loserId = row.Text(3),
                       .winnerPoints = static_cast<int32_t>(row.Integer(4)),
                       .loserPoints = static_cast<int32_t>(row.Integer(5)),
                       .replayUrl = row.Text(6)};
}

}  // namespace Backend
