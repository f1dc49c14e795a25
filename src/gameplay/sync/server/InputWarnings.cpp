#include "gameplay/sync/server/InputWarnings.h"

#include "flight/FixedStep.h"

namespace Gameplay {

void InputWarnings::CountStep() {
    if (static_cast<float>(++steps) * FixedStep::Seconds() < 1.0f) return;
    for (const auto& [playerId, count] : ofThisSecond) {
        if (count <= WrittenASecond) continue;
        log.LogWarning("Left out {count} more warnings about inputs of player {playerId}", count - WrittenASecond,
                       playerId);
    }
    ofThisSecond.clear();
    steps = 0;
}

}  // namespace Gameplay
