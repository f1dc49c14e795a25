#pragma once

#include <boost/json/object.hpp>
#include <cstdint>
#include <vector>

#include "platform/loop/Event.h"

namespace Server {

// The places for matches on this server. One that never had a match is unknown.
class MatchMapState {
public:
    Platform::Event<> OnStart;
    Platform::Event<> OnFinish;

    void Start(int32_t roomIndex);
    void Finish(int32_t roomIndex);

    std::vector<int32_t> GetFreeIndexes() const;
    // "occupied" or "ready" by index, as the room scheduler wants to have it.
    const boost::json::object& GetMapState() const { return state; }

private:
    boost::json::object state;
};

}  // namespace Server
