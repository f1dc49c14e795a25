#pragma once

#include "court/modes/practice/drills/GroundTargetManager.h"

namespace Gameplay {

// The time trial: the nearer to a line, the more points.
class GroundTargetFactoryTargetHitPracticeManager final : public GroundTargetManager {
public:
    Targets GenerateTarget(int32_t) const override;
};

// Strong strokes: the whole half.
class GroundTargetFactoryStrongStrokePracticeManager final : public GroundTargetManager {
public:
    Targets GenerateTarget(int32_t) const override;
};

// The same, with strips beyond the sidelines that are worth nothing.
class GroundTargetFactoryAlternativeStrongStrokePracticeManager final : public GroundTargetManager {
public:
    Targets GenerateTarget(int32_t) const override;
};

}  // namespace Gameplay
