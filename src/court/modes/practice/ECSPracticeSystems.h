#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// All that is special to practice, of each kind: systems without a practice of their kind rest. What happens is told by
// events that live for one tick, so the order decides who hears of them.
class ECSPracticeSystems final : public Feature {
public:
    explicit ECSPracticeSystems(const PracticeWorld& world);
};

}  // namespace Gameplay
