#include "gameplay/simulation/bullseye/BullseyeMatchSetupController.h"

#include "platform/data/DataError.h"

namespace Gameplay {

int32_t BullseyeMatchSetupController::TotalBallsGet() const {
    int32_t balls = 0;
    for (const BullseyeSetupTurnController& turn : turns) balls += turn.BallCount;
    return balls;
}

void BullseyeMatchSetupController::OnLoaded() const {
    for (const BullseyeSetupTurnController& turn : turns) {
        if (turn.TargetKeys.size() > static_cast<size_t>(maxTargetCount)) {
            throw Platform::DataError("a turn has more targets than maxTargetCount");
        }
    }
}

}  // namespace Gameplay
