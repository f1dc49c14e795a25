#pragma once

#include "gameplay/worlds/RootSystems.h"

namespace Gameplay {

// Within a client's step: what a match between two players shows of the referee, the score and the serve. All of it
// is handed in.
class ECSRegularMatchVisualSystems final : public RootSystems {
public:
    explicit ECSRegularMatchVisualSystems(RowSystems& handedIn);
};

}  // namespace Gameplay
