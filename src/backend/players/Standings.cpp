#include "backend/players/Standings.h"

#include <algorithm>
#include <iterator>

namespace Backend {

namespace {

constexpr int32_t Distance = 100;  // between marks
constexpr std::chrono::seconds ShortestPause{5};
constexpr int Share = 100;  // marking takes a hundredth of the time at most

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

void Standings::Mark() {
    const auto start = Clock::now();
    if (start < nextMarking) return;
    marks.clear();
    int32_t count = 0;
    Rows row = database.Find("SELECT publicId, trophies FROM players ORDER BY trophies DESC, publicId");
    while (row.Next()) {
        if (count++ % Distance == 0) marks.push_back({row.Text(0), static_cast<int32_t>(row.Integer(1))});
    }
    const auto end = Clock::now();
    nextMarking = end + std::max<Clock::duration>(ShortestPause, Share * (end - start));
}

int32_t Standings::RankOf(const Place& place) {
    Mark();
    const std::vector<Place> ahead = Ahead<Place>(place, Distance);
    const auto next = std::ranges::find_if(marks, [&](const Place& mark) { return place.IsAheadOf(mark); });
    if (next == marks.begin()) return static_cast<int32_t>(ahead.size()) + 1;
    const auto mark = std::prev(next);
    const auto between = std::ranges::count_if(ahead, [&](const Place& other) { return mark->IsAheadOf(other); });
    const bool isMark = mark->publicId == place.publicId;
    return static_cast<int32_t>((mark - marks.begin()) * Distance + between + (isMark ? 1 : 2));
}

// Equals, and those with more trophies, are each a part of the index.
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
