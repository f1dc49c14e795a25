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

// The match servers, each a room with places for matches, by what they tell of themselves.
class Rooms {
public:
    using Time = std::chrono::steady_clock::time_point;
    using Clock = std::function<Time()>;

    explicit Rooms(Clock clock = std::chrono::steady_clock::now) : clock(std::move(clock)) {}
    // As the match servers' time passes.
    Time Now() const { return clock(); }

    // What a room tells: {"status": 0, "port": 3000, "metadata": {"max_matches": "8", "0": "occupied", ...}}.
    // Throws a DataError for anything else.
    void Update(const std::string& serverId, const std::string& host, const boost::json::object& report, Time now);

    struct Place {
        std::string serverId;
        std::string host;
        uint16_t port = 0;
        int32_t index = 0;
    };
    // A place on the emptiest server that takes matches; nothing when there is none. It stays reserved until
    // the server shows that it is occupied, or for a while.
    std::optional<Place> Reserve(Time now);
    void Release(const Place& place);
    // Called when the server has failed to create a match. Prefers other servers for a minute, because this one would
    // stay the emptiest and get every match.
    void Distrust(const Place& place, Time now);
    // Whether a match of such an age can still be going on at a place. Its server may not have told of it
    // yet, nor may any server after this process has begun.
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
