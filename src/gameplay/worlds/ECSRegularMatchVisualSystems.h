#pragma once

#include "gameplay/worlds/RootSystems.h"

namespace Gameplay {

// The part of a client's step that shows the referee, the score and the serve in a match between two players. All of
// its systems come from `handedIn`.
class ECSRegularMatchVisualSystems final : public RootSystems {
public:
    explicit ECSRegularMatchVisualSystems(RowSystems& handedIn);
};

}  // namespace Gameplay
