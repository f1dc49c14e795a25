#pragma once

#include <map>

#include "core/logging/Logger.h"

namespace Gameplay {

// Warnings about the inputs of players, who could make a server write more than it can: of each player only the first
// few of a second are written, and then how many more there were.
class InputWarnings {
public:
    explicit InputWarnings(LoggerInstance log) : log(std::move(log)) {}

    // What goes to the log, a message template first.
    template <class... Args>
    void Warn(int32_t playerId, const Args&... args) {
        if (++ofThisSecond[playerId] <= WrittenASecond) log.LogWarning(args...);
    }
    int32_t OfThisSecond(int32_t playerId) const {
        const auto found = ofThisSecond.find(playerId);
        return found == ofThisSecond.end() ? 0 : found->second;
    }

    // To be called once a step.
    void EndStep() {
        if (!ofThisSecond.empty()) CountStep();
    }

private:
    static constexpr int32_t WrittenASecond = 5;

    void CountStep();

    LoggerInstance log;
    std::map<int32_t, int32_t> ofThisSecond;
    int32_t steps = 0;  // since the first of them
};

}  // namespace Gameplay
