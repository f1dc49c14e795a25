#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// All systems that exist only in practice worlds. Each kind of practice has its own systems, and those of the other
// kinds do nothing. The systems communicate through events that exist for one tick, so their order matters.
class ECSPracticeSystems final : public Feature {
public:
    explicit ECSPracticeSystems(const PracticeWorld& world);
};

}  // namespace Gameplay
