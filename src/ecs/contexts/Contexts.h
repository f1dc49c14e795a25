#pragma once

#include <array>

#include "ecs/generated/GameContext.h"
#include "ecs/generated/GameStateContext.h"
#include "ecs/generated/HistoryContext.h"
#include "ecs/generated/InputContext.h"
#include "ecs/generated/RemoteStateContext.h"
#include "ecs/generated/TimeoutContext.h"

// A match world: the six contexts that contain the entities of one match, or of a simulation that looks ahead. Worlds
// are independent of each other.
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

    // The memory of all contexts except the history, which has its own so that a step touches less memory.
    Ecs::WorldMemory& Memory() { return memory; }

    std::array<Ecs::ContextBase*, 6> allContexts();
    // Destroys all entities. Clear the world's reactive systems first, because this throws an EcsError if they still
    // retain entities.
    void Reset();
    // Makes the objects of destroyed entities available for new ones. Call this between two steps.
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

// A world with a time scale and, for a match, the random seed that client and server share.
class ECSTennisContexts : public Contexts {
public:
    explicit ECSTennisContexts(float factor);
    ECSTennisContexts(float factor, int32_t randomSeed);
};

}  // namespace Gameplay
