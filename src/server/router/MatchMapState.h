#pragma once

#include <boost/json/object.hpp>
#include <cstdint>
#include <vector>

#include "platform/loop/Event.h"

namespace Server {

// The slots for matches on this server, by room index. Slots that never had a match are missing.
class MatchMapState {
public:
    Platform::Event<> OnStart;
    Platform::Event<> OnFinish;

    void Start(int32_t roomIndex);
    void Finish(int32_t roomIndex);

    std::vector<int32_t> GetFreeIndexes() const;
    // Returns "occupied" or "ready" for each room index, in the room scheduler's format.
    const boost::json::object& GetMapState() const { return state; }

private:
    boost::json::object state;
};

}  // namespace Server
