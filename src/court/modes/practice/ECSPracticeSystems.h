#pragma once

#include "court/modes/practice/PracticeWorld.h"

namespace Gameplay {

// All systems that exist only in practice worlds. Some systems belong to one kind of practice, and do nothing in the
// other kinds. The systems communicate through events that exist for one tick, so their order matters.
class ECSPracticeSystems final : public Feature {
public:
    explicit ECSPracticeSystems(const PracticeWorld& world);
};

}  // namespace Gameplay
