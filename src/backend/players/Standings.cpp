#include "backend/players/Standings.h"

#include <algorithm>
#include <iterator>
#include <limits>

namespace Backend {

namespace {

constexpr int32_t Distance = 100;  // the number of ranks from one mark to the next (see Marks)
constexpr std::chrono::seconds Pause{10};

template <class Row>
void Append(std::vector<Row>& rows, std::vector<Row> more) {
    rows.insert(rows.end(), std::move_iterator(more.begin()), std::move_iterator(more.end()));
}

}  // namespace

std::vector<Person> Standings::Best(int32_t most) {
    return database.Select<Person>("ORDER BY trophies DESC, publicId LIMIT ?", most);
}

Standings::Section Standings::Around(const std::string& publicId, int32_t trophies, int32_t most) {
    const Place place{publicId, trophies};
    std::vector<Person> players = Ahead<Person>(place, most / 2);
    std::ranges::reverse(players);
    const int32_t firstRank = RankOf(place) - static_cast<int32_t>(players.size());
    Append(players, From(place, most - static_cast<int32_t>(players.size())));
    return {std::max(firstRank, 1), std::move(players)};
}

Standings::Standings(Database& database)
    : database(database),
      connection([&] {
          Rows main = database.Find("SELECT file FROM pragma_database_list WHERE name = 'main'");
          main.Next();
          return Connect(main.Text(0), std::chrono::seconds(1), IfMissing::Fail);
      }()),
      marks(ReadMarks(*connection, {})) {}

// Reads every hundredth player of the ranking, with a separate query for each. A single long query would keep SQLite
// from copying its write-ahead log to the database file.
Standings::Marks Standings::ReadMarks(sqlite3& connection, const std::stop_token& stop) {
    constexpr const char* Next =
        "SELECT publicId, trophies FROM players WHERE trophies = ?1 AND publicId > ?2 UNION ALL "
        "SELECT publicId, trophies FROM players WHERE trophies < ?1 "
        "ORDER BY trophies DESC, publicId LIMIT 1 OFFSET ?3";
    const auto check = [&](int result) {
        if (result != SQLITE_OK && result != SQLITE_ROW && result != SQLITE_DONE)
            throw DatabaseError(std::string("standings: ") + sqlite3_errmsg(&connection));
        return result;
    };
    sqlite3_stmt* prepared = nullptr;
    check(sqlite3_prepare_v2(&connection, Next, -1, &prepared, nullptr));
    const std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)> next(prepared, sqlite3_finalize);
    Marks marks;
    Place last{"", std::numeric_limits<int32_t>::max()};
    while (!stop.stop_requested()) {
        sqlite3_bind_int(prepared, 1, last.trophies);
        sqlite3_bind_text(prepared, 2, last.publicId.c_str(), -1, SQLITE_TRANSIENT);
        sqlite3_bind_int(prepared, 3, marks.empty() ? 0 : Distance - 1);
        if (check(sqlite3_step(prepared)) == SQLITE_DONE) break;
        last = {reinterpret_cast<const char*>(sqlite3_column_text(prepared, 0)), sqlite3_column_int(prepared, 1)};
        sqlite3_reset(prepared);
        marks.push_back(last);
    }
    return marks;
}

// Replaces the marks if another thread has finished reading new ones. Starts such a thread at most every ten seconds,
// and waits 5 ms for it, which is long enough if there are few players.
void Standings::RenewMarks() {
    const auto takeWithin = [this](std::chrono::milliseconds patience) {
        if (newMarks.valid() && newMarks.wait_for(patience) == std::future_status::ready) marks = newMarks.get();
    };
    takeWithin(std::chrono::milliseconds(0));
    const auto now = Clock::now();
    if (newMarks.valid() || now < nextMarking) return;
    nextMarking = now + Pause;
    newMarks = std::async(std::launch::async, ReadMarks, std::ref(*connection), stop.get_token());
    takeWithin(std::chrono::milliseconds(5));
}

int32_t Standings::RankOf(const Place& place) {
    RenewMarks();
    const auto next = std::ranges::partition_point(marks, [&](const Place& mark) { return !place.IsAheadOf(mark); });
    if (next == marks.begin()) return static_cast<int32_t>(Ahead<Place>(place, Distance).size()) + 1;
    const auto mark = std::prev(next);
    return static_cast<int32_t>((mark - marks.begin()) * Distance + CountBetween(*mark, place)) + 1;
}

// Counts the players from the place `from` up to, but not including, the place `to`.
int64_t Standings::CountBetween(const Place& from, const Place& to) {
    constexpr const char* AmongEquals =
        "SELECT count(*) FROM players WHERE trophies = ?1 AND publicId >= ?2 AND publicId < ?4";
    constexpr const char* Below =
        "SELECT (SELECT count(*) FROM players WHERE trophies = ?1 AND publicId >= ?2) + "
        "(SELECT count(*) FROM players WHERE trophies < ?1 AND trophies > ?3) + "
        "(SELECT count(*) FROM players WHERE trophies = ?3 AND publicId < ?4)";
    Rows rows = database.Find(from.trophies == to.trophies ? AmongEquals : Below, from.trophies, from.publicId,
                              to.trophies, to.publicId);
    rows.Next();
    return rows.Integer(0);
}

// Uses two queries, one for players with equal trophies and one for players with more. This way, each query reads only
// a single range of the index.
template <class Row>
std::vector<Row> Standings::Ahead(const Place& place, int32_t most) {
    std::vector<Row> rows = database.Select<Row>("WHERE trophies = ? AND publicId < ? ORDER BY publicId DESC LIMIT ?",
                                                 place.trophies, place.publicId, most);
    Append(rows, database.Select<Row>("WHERE trophies > ? ORDER BY trophies, publicId DESC LIMIT ?", place.trophies,
                                      most - static_cast<int32_t>(rows.size())));
    return rows;
}

std::vector<Person> Standings::From(const Place& place, int32_t most) {
    std::vector<Person> players = database.Select<Person>(
        "WHERE trophies = ? AND publicId >= ? ORDER BY publicId LIMIT ?", place.trophies, place.publicId, most);
    Append(players, database.Select<Person>("WHERE trophies < ? ORDER BY trophies DESC, publicId LIMIT ?",
                                            place.trophies, most - static_cast<int32_t>(players.size())));
    return players;
}

}  // namespace Backend
