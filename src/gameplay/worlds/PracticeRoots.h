#pragma once

#include "gameplay/worlds/ClientRoots.h"

// The lists of systems for practice and for the Bullseye event. There, nobody returns the player's balls, so these
// lists have no systems for rallies. They also have none for corrections by the match server, because it sends no
// corrections in these modes.

namespace Gameplay {

struct GameConfig;
struct ReceiveStrategyWrapper;

class ECSPracticeFixedUpdateSystems final : public RootSystems {
public:
    ECSPracticeFixedUpdateSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead,
                                  RowSystems& handedIn);
};

class ECSBullseyeClientFixedUpdateSystems final : public RootSystems {
public:
    ECSBullseyeClientFixedUpdateSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead,
                                        RowSystems& handedIn);
};

class ECSBullseyeServerFixedUpdateSystems final : public RootSystems {
public:
    ECSBullseyeServerFixedUpdateSystems(const GameConfig& config, Contexts& contexts, ReceiveStrategyWrapper& lookAhead,
                                        RowSystems& handedIn);
};

class ECSBullseyeClientUpdateSystems final : public ECSClientUpdateSystems {
public:
    ECSBullseyeClientUpdateSystems(const Platform::Time& time, Contexts& contexts, RowSystems& handedIn);
};

class ECSBullseyeServerUpdateSystems final : public RootSystems {
public:
    ECSBullseyeServerUpdateSystems(const Platform::Time& time, Contexts& contexts, RowSystems& handedIn);
};

}  // namespace Gameplay
