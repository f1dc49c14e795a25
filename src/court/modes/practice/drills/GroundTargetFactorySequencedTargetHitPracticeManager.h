#pragma once

#include "court/modes/practice/drills/GroundTargetManager.h"

namespace Gameplay {

// Targets that become smaller and move into the corners from one layout to the next.
class GroundTargetFactorySequencedTargetHitPracticeManager final : public GroundTargetManager {
public:
    GroundTargetFactorySequencedTargetHitPracticeManager();

    Targets GenerateNextTarget() override { return GenerateTarget(index++); }
    // Begins again after the last.
    Targets GenerateTarget(int32_t layout) const override {
        return targetSequence[static_cast<size_t>(layout) % targetSequence.size()];
    }

private:
    std::vector<Targets> targetSequence;
    int32_t index = 0;
};

}  // namespace Gameplay
