#pragma once

#include <chrono>
#include <future>
#include <stop_token>
#include <vector>

#include "backend/players/Person.h"
#include "backend/storage/Database.h"

namespace Backend {

// The ranking of all players by trophies. With many players, counting from the top would be slow. Therefore, this class
// remembers every hundredth player as a mark, and counts from the nearest mark above. The marks are a few seconds old,
// so ranks might be slightly wrong.
class Standings {
public:
    // The database must be stored in a file, and must outlive this object.
    explicit Standings(Database& database);
    ~Standings() { stop.request_stop(); }

    std::vector<Person> Best(int32_t most);
    struct Section {
        int32_t firstRank = 1;
        std::vector<Person> players;
    };
    // Returns a section of the ranking with at most `most` players, including the given one. If possible, half of them
    // rank higher than this player.
    Section Around(const std::string& publicId, int32_t trophies, int32_t most);
    int32_t RankOf(const Person& player) { return RankOf(Place{player.publicId, player.trophies}); }

private:
    using Clock = std::chrono::steady_clock;

    // A position in the ranking. The player with more trophies ranks higher. If the trophies are equal, the player with
    // the lower id does.
    struct Place {
        static constexpr const char* Table = "players";
        std::string publicId;
        int32_t trophies = 0;

        FIELDS(publicId, trophies)
        bool IsAheadOf(const Place& other) const {
            return trophies != other.trophies ? trophies > other.trophies : publicId < other.publicId;
        }
    };

    // Every hundredth player of the ranking, starting with the first.
    using Marks = std::vector<Place>;
    // Takes a second or more if there are a million players, so it runs on another thread, except in the constructor.
    static Marks ReadMarks(sqlite3& connection, const std::stop_token& stop);
    void RenewMarks();
    int32_t RankOf(const Place& place);
    int64_t CountBetween(const Place& from, const Place& to);
    // Returns the players who rank higher, the nearest first.
    template <class Row>
    std::vector<Row> Ahead(const Place& place, int32_t most);
    // Returns the player at this place and those who rank lower, the highest first.
    std::vector<Person> From(const Place& place, int32_t most);

    Database& database;
    // The connection through which the marks are read. It stays open, because an owner may unpack a backup while the
    // server is running: a later connection would open the new file with the log of the former one.
    const Connection connection;
    Marks marks;
    std::stop_source stop;
    std::future<Marks> newMarks;  // the marks that another thread is reading
    Clock::time_point nextMarking{};
};

}  // namespace Backend
