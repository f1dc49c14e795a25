#include "backend/players/Leaderboards.h"

#include <algorithm>
#include <boost/json.hpp>

#include "core/net/UniqueIdUtil.h"

namespace Backend {

using Marrowvale::DateTime;

namespace {

DateTime NextMonday(DateTime now) {
    using namespace std::chrono;
    const sys_days today = floor<days>(now);
    return today - (weekday(today) - Monday) + days(7);
}

// Returns the types whose players use the same leaderboards this week. A league that filled a leaderboard last week has
// its own. All smaller leagues share theirs, so that friends on a small server compete even if they are in different
// leagues.
std::vector<std::string> TypesSharingWith(const std::string& type, const std::string& kind, int32_t boardSize,
                                          DateTime lastWeek, Database& database, const ConfigFiles& configs) {
    const auto isSmall = [&](const std::string& league) {
        Rows players = database.Find(
            "SELECT count(*) FROM (SELECT 1 FROM seats WHERE kind = ? AND type = ? AND validUntil = ? LIMIT ?)", kind,
            league, lastWeek, boardSize);
        players.Next();
        return players.Integer(0) < boardSize;
    };
    const auto today = configs.Today();
    if (!today->LeaguesConfig.HasLeague(type) || !isSmall(type)) return {type};
    std::vector<std::string> types;
    for (const auto& league : today->LeaguesConfig.LeaguesInfo()) {
        if (isSmall(league.Type)) types.push_back(league.Type);
    }
    return types;
}

}  // namespace

std::optional<Seat> Leaderboards::FindSeat(const std::string& player, const std::string& kind) {
    return database.SelectOne<Seat>(
        "WHERE player = ? AND kind = ? AND validUntil <= ? ORDER BY validUntil DESC, reachedAt DESC", player, kind,
        NextMonday(configs.Now()));
}

std::string Leaderboards::LeagueOf(const std::optional<Seat>& seat) const {
    const auto today = configs.Today();
    const auto& leagues = today->LeaguesConfig.LeaguesInfo();
    if (!seat) return leagues.front().Type;
    if (today->LeaguesConfig.HasLeague(seat->type)) return seat->type;
    int32_t difficulty = seat->difficulty;
    if (difficulty == 0) {  // old entries have no difficulty, so take it from a newer entry for this league
        Rows later = database.Find(
            "SELECT difficulty FROM seats WHERE kind = ? AND type = ? AND difficulty > 0 ORDER BY validUntil DESC "
            "LIMIT 1",
            seat->kind, seat->type);
        if (later.Next()) difficulty = static_cast<int32_t>(later.Integer(0));
    }
    const auto harder = std::ranges::upper_bound(leagues, difficulty, {}, &Metagame::LeagueInfoHolder::Difficulty);
    return harder == leagues.begin() ? leagues.front().Type : std::prev(harder)->Type;
}

Seat Leaderboards::TakeSeat(const std::string& player, const std::string& kind, const std::string& type,
                            int32_t boardSize, int32_t difficulty) {
    const DateTime validUntil = NextMonday(configs.Now());
    const std::vector<std::string> types =
        TypesSharingWith(type, kind, boardSize, validUntil - std::chrono::days(7), database, configs);
    std::erase_if(filling, [&](const auto& entry) { return std::get<DateTime>(entry.first) < validUntil; });
    const auto [entry, isUnknown] = filling.try_emplace({kind, types.front(), validUntil});
    Filling& current = entry->second;
    if (isUnknown) {
        Rows latest = database.Find(
            "SELECT board, (SELECT count(*) FROM seats AS others WHERE others.board = seats.board) FROM seats "
            "WHERE kind = ? AND type IN (SELECT value FROM json_each(?)) AND validUntil = ? "
            "ORDER BY rowid DESC LIMIT 1",
            kind, types, validUntil);
        if (latest.Next()) current = {latest.Text(0), latest.Integer(1)};
    }
    if (current.board.empty() || current.seats >= boardSize) current = {Utils::UniqueIdUtil::Generate().ToString(), 0};
    const Seat seat{current.board, player, kind, type, validUntil, 0, configs.Now(), false, difficulty};
    database.Save(seat);
    ++current.seats;
    return seat;
}

void Leaderboards::Earn(const std::string& player, const std::string& kind, int32_t earnings) {
    auto seat = FindSeat(player, kind);
    if (!seat || !IsOpen(*seat) || earnings <= 0) return;
    seat->earnings += earnings;
    seat->reachedAt = configs.Now();
    database.Save(*seat);
}

std::vector<Seat> Leaderboards::FindUnsettled(const std::string& player, const std::string& kind) {
    return database.Select<Seat>(
        "WHERE player = ? AND kind = ? AND isSettled = 0 AND validUntil < ? ORDER BY validUntil", player, kind,
        configs.Now());
}

void Leaderboards::Settle(Seat seat) {
    seat.isSettled = true;
    database.Save(seat);
}

int32_t Leaderboards::RankOf(const Seat& seat) {
    Rows better = database.Find(
        "SELECT count(*) FROM seats WHERE board = ? AND (earnings > ? OR (earnings = ? AND (reachedAt, "
        "player) < (?, ?)))",
        seat.board, seat.earnings, seat.earnings, seat.reachedAt, seat.player);
    better.Next();
    return static_cast<int32_t>(better.Integer(0)) + 1;
}

boost::json::array Leaderboards::Ranking(const std::string& board) {
    boost::json::array players;
    Rows row = database.Find(
        "SELECT publicId, name, regionFlag, coalesce(nullif(providerUserPicURL, ''), avatarName), earnings "
        "FROM seats JOIN players INDEXED BY people ON publicId = player WHERE board = ? ORDER BY earnings DESC, "
        "reachedAt, player",
        board);
    while (row.Next()) {
        players.push_back(boost::json::object{{"publicId", row.Text(0)},
                                              {"name", row.Text(1)},
                                              {"regionFlag", row.Text(2)},
                                              {"providerUserPicURL", row.Text(3)},
                                              {"earnings", row.Integer(4)},
                                              {"rank", players.size() + 1}});
    }
    return players;
}

}  // namespace Backend
