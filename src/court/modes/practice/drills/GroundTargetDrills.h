#pragma once

#include "court/modes/practice/drills/GroundTargetManager.h"

namespace Gameplay {

// The targets of the time trial. Targets closer to the edge of the court give more points.
class GroundTargetFactoryTargetHitPracticeManager final : public GroundTargetManager {
public:
    Targets GenerateTarget(int32_t) const override;
};

// A single target for strong strokes. It covers the opponent's whole half of the court.
class GroundTargetFactoryStrongStrokePracticeManager final : public GroundTargetManager {
public:
    Targets GenerateTarget(int32_t) const override;
};

// A target that covers the opponent's whole half of the court, and a strip beyond each sideline. The strips give no
// points.
class GroundTargetFactoryAlternativeStrongStrokePracticeManager final : public GroundTargetManager {
public:
    Targets GenerateTarget(int32_t) const override;
};

}  // namespace Gameplay
