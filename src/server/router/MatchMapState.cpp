#include "server/router/MatchMapState.h"

#include <string>

namespace Server {

void MatchMapState::Start(int32_t roomIndex) {
    state[std::to_string(roomIndex)] = "occupied";
    OnStart();
}

void MatchMapState::Finish(int32_t roomIndex) {
    state[std::to_string(roomIndex)] = "ready";
    OnFinish();
}

std::vector<int32_t> MatchMapState::GetFreeIndexes() const {
    std::vector<int32_t> free;
    for (const auto& [index, value] : state) {
        if (value == "ready") free.push_back(std::stoi(index));
    }
    return free;
}

}  // namespace Server
