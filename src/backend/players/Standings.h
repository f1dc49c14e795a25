#pragma once

#include <chrono>
#include <future>
#include <stop_token>
#include <vector>

#include "backend/players/Person.h"
#include "backend/storage/Database.h"

namespace Backend {

// The ranking of all players by their trophies. However many there are, only those around a place are read; ranks are
// counted from marks, so that they may be off by some players for some seconds.
class Standings {
public:
    // The database must have a file, and outlive it.
    explicit Standings(Database& database);
    ~Standings() { stop.request_stop(); }

    std::vector<Person> Best(int32_t most);
    struct Section {
        int32_t firstRank = 1;
        std::vector<Person> players;
    };
    // So many players with somebody in their middle, if there are enough ahead of him.
    Section Around(const std::string& publicId, int32_t trophies, int32_t most);
    int32_t RankOf(const Person& player) { return RankOf(Place{player.publicId, player.trophies}); }

private:
    using Clock = std::chrono::steady_clock;

    // Who has more trophies comes first, and of equals the one with the lower id.
    struct Place {
        static constexpr const char* Table = "players";
        std::string publicId;
        int32_t trophies = 0;

        FIELDS(publicId, trophies)
        bool IsAheadOf(const Place& other) const {
            return trophies != other.trophies ? trophies > other.trophies : publicId < other.publicId;
        }
    };

    // Every hundredth, from the first on.
    using Marks = std::vector<Place>;
    // Takes a second or more where there are a million players, so others go on meanwhile: it has a connection of its
    // own.
    static Marks ReadMarks(const std::filesystem::path& file, const std::stop_token& stop);
    void RenewMarks();
    int32_t RankOf(const Place& place);
    int64_t CountBetween(const Place& from, const Place& to);
    // The nearest first.
    template <class Row>
    std::vector<Row> Ahead(const Place& place, int32_t most);
    // From the place itself on.
    std::vector<Person> From(const Place& place, int32_t most);

    Database& database;
    const std::filesystem::path file;
    Marks marks;
    std::stop_source stop;
    std::future<Marks> newMarks;  // that are being read
    Clock::time_point nextMarking{};
};

}  // namespace Backend
