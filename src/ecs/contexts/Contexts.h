#pragma once

#include <array>

#include "ecs/generated/GameContext.h"
#include "ecs/generated/GameStateContext.h"
#include "ecs/generated/HistoryContext.h"
#include "ecs/generated/InputContext.h"
#include "ecs/generated/RemoteStateContext.h"
#include "ecs/generated/TimeoutContext.h"

// A match world: six contexts, which contain all entities of a match. Simulations that look ahead have a match world of
// their own, so they don't change the match.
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

    // Returns the memory that all contexts except history() use. That context has its own memory, so that the data
    // needed in each step stays close together.
    Ecs::WorldMemory& Memory() { return memory; }

    std::array<Ecs::ContextBase*, 6> allContexts();
    // Destroys all entities. Call Feature::ClearReactiveSystems first. Otherwise, this function throws an EcsError,
    // because reactive systems still retain entities.
    void Reset();
    // Makes the objects of destroyed entities available for new entities. Call this only between two steps.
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

// The world of a match, or of a simulation that looks ahead. Both have a time scale. Only the world of a match has a
// random seed, which client and server share.
class ECSTennisContexts : public Contexts {
public:
    explicit ECSTennisContexts(float factor);
    ECSTennisContexts(float factor, int32_t randomSeed);
};

}  // namespace Gameplay
