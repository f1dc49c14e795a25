#pragma once

#include <map>

#include "core/logging/Logger.h"

namespace Gameplay {

// Logs warnings about players' inputs. For each player and second, logs only the first few warnings, and then how many
// were left out. Otherwise, a player could flood the match server's log.
class InputWarnings {
public:
    explicit InputWarnings(LoggerInstance log) : log(std::move(log)) {}

    // Passes all arguments after the player's id to LogWarning.
    template <class... Args>
    void Warn(int32_t playerId, const Args&... args) {
        if (++ofThisSecond[playerId] <= WrittenASecond) log.LogWarning(args...);
    }
    int32_t OfThisSecond(int32_t playerId) const {
        const auto found = ofThisSecond.find(playerId);
        return found == ofThisSecond.end() ? 0 : found->second;
    }

    // Must be called once per step.
    void EndStep() {
        if (!ofThisSecond.empty()) CountStep();
    }

private:
    static constexpr int32_t WrittenASecond = 5;

    void CountStep();

    LoggerInstance log;
    std::map<int32_t, int32_t> ofThisSecond;
    int32_t steps = 0;  // since the first warning that was counted
};

}  // namespace Gameplay
