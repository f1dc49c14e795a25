#include "gameplay/simulation/bullseye/BullseyeMatchSetupController.h"

#include "platform/data/DataError.h"

namespace Gameplay {

int32_t BullseyeMatchSetupController::CurrentTurnBallCountStart(int32_t turn) const {
    int32_t balls = 0;
    for (size_t i = static_cast<size_t>(turn); i < turns.size(); ++i) balls += turns[i].BallCount;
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
