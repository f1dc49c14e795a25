#pragma once

#include <array>

#include "ecs/generated/GameContext.h"
#include "ecs/generated/GameStateContext.h"
#include "ecs/generated/HistoryContext.h"
#include "ecs/generated/InputContext.h"
#include "ecs/generated/RemoteStateContext.h"
#include "ecs/generated/TimeoutContext.h"

// A match world: the six contexts in which one match, or one look-ahead, keeps its entities. Its owner hands it
// to the systems that work on it; two worlds share nothing.
class Contexts {
public:
    Contexts() = default;
    Contexts(const Contexts&) = delete;
    virtual ~Contexts() = default;

    GameContext& game() { return gameContext; }
    GameStateContext& gameState() { return gameStateContext; }
    HistoryContext& history() { return historyContext; }
    InputContext& input() { return inputContext; }
    RemoteStateContext& remoteState() { return remoteStateContext; }
    TimeoutContext& timeout() { return timeoutContext; }

    // For everything that a step touches. What is only kept, as histories are, lies elsewhere.
    Ecs::WorldMemory& Memory() { return memory; }

    std::array<Ecs::ContextBase*, 6> allContexts();
    // Empties every context. The reactive systems of the world must have been cleared before.
    void Reset();
    // Frees the objects of destroyed entities for new ones; called between two steps.
    void RecycleDestroyed();

private:
    Ecs::WorldMemory memory, records;
    GameContext gameContext{memory};
    GameStateContext gameStateContext{memory};
    HistoryContext historyContext{records};
    InputContext inputContext{memory};
    RemoteStateContext remoteStateContext{memory};
    TimeoutContext timeoutContext{memory};
};

namespace Gameplay {

// A world with its time scale and, for a match, the seed that client and server draw from.
class ECSTennisContexts : public Contexts {
public:
    explicit ECSTennisContexts(float factor);
    ECSTennisContexts(float factor, int32_t randomSeed);
};

}  // namespace Gameplay
