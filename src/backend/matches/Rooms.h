#pragma once

#include <boost/json/object.hpp>
#include <chrono>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <utility>

namespace Backend {

// The match servers that have reported to this back-end. Each server is a "room" with a number of slots for matches.
class Rooms {
public:
    using Time = std::chrono::steady_clock::time_point;
    using Clock = std::function<Time()>;

    explicit Rooms(Clock clock = std::chrono::steady_clock::now) : clock(std::move(clock)) {}
    // Returns the current time, which the functions below expect as `now`.
    Time Now() const { return clock(); }

    // Stores a match server's report, such as {"status": 0, "port": 3000, "metadata": {"max_matches": "8", "0":
    // "occupied", ...}}. Throws a DataError if the report is invalid.
    void Update(const std::string& serverId, const std::string& host, const boost::json::object& report, Time now);

    struct Place {
        std::string serverId;
        std::string host;
        uint16_t port = 0;
        int32_t index = 0;
    };
    // Reserves a slot on the server with the fewest matches. Returns nullopt if no server accepts matches. The
    // reservation ends when the server reports the slot as occupied, or after some seconds.
    std::optional<Place> Reserve(Time now);
    void Release(const Place& place);
    // Called when the server has failed to create a match. For a minute, other servers are preferred. Otherwise, the
    // failing server would get every new match, because it would always have the fewest matches.
    void Distrust(const Place& place, Time now);
    // Returns whether a match that started `age` ago might still be running in this slot. If there is no report from
    // the server yet, because the match or this back-end has only just started, returns true.
    bool HasMatch(const std::string& serverId, int32_t index, std::chrono::seconds age, Time now) const;

private:
    struct Room {
        std::string host;
        uint16_t port = 0;
        bool isReady = false;
        int32_t mostMatches = 0;
        Time lastReport;
        std::set<int32_t> occupied;
        std::map<int32_t, Time> reserved;
        std::optional<Time> lastFailure;

        size_t Matches() const { return occupied.size() + reserved.size(); }
        bool TakesMatches() const { return isReady && std::cmp_less(Matches(), mostMatches); }
    };
    std::map<std::string, Room> rooms;
    const Clock clock;
    const Time beginning = clock();
};

}  // namespace Backend
