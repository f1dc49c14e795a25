#pragma once

#include <vector>

#include "court/presentation/targets/GroundTargetParams.h"

namespace Gameplay {

// Creates the targets of an exercise: always the same layout, or several in turn.
class GroundTargetManager {
public:
    using Targets = std::vector<GroundTargetParams>;

    virtual ~GroundTargetManager() = default;
    virtual Targets GenerateNextTarget() { return GenerateTarget(0); }
    virtual Targets GenerateTarget(int32_t layout) const = 0;
};

}  // namespace Gameplay
