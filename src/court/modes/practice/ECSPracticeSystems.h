#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// All systems that exist only in practice worlds. Systems for a different kind of practice than the current one do
// nothing. The systems communicate through events that exist for one tick, so their order matters.
class ECSPracticeSystems final : public Feature {
public:
    explicit ECSPracticeSystems(const PracticeWorld& world);
};

}  // namespace Gameplay
