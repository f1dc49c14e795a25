#pragma once

#include "court/modes/practice/drills/GroundTargetManager.h"

namespace Gameplay {

// Creates the targets for the aiming exercise, in several layouts that follow each other. From one layout to the next,
// the targets become smaller and move into the corners.
class GroundTargetFactorySequencedTargetHitPracticeManager final : public GroundTargetManager {
public:
    GroundTargetFactorySequencedTargetHitPracticeManager();

    Targets GenerateNextTarget() override { return GenerateTarget(index++); }
    // After the last layout, starts again with the first one.
    Targets GenerateTarget(int32_t layout) const override {
        return targetSequence[static_cast<size_t>(layout) % targetSequence.size()];
    }

private:
    std::vector<Targets> targetSequence;
    int32_t index = 0;
};

}  // namespace Gameplay
