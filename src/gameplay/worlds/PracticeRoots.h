#pragma once

#include "gameplay/worlds/ClientRoots.h"

// The lists of systems for practice and for the Bullseye event. These worlds have no rallies, and the match server
// doesn't correct them.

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
