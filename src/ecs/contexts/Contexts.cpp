/*
 * Applies resets and recycling to all contexts of a match world through one list, and stores a
 * world's time scale and random seed in its game context.
 */
#include "ecs/contexts/Contexts.h"

std::array<Ecs::ContextBase*, 6> Contexts::allContexts() {
    return {&gameContext, &gameStateContext, &historyContext, &inputContext, &remoteStateContext, &timeoutContext};
}

void Contexts::Reset() {
    for (Ecs::ContextBase* context : allContexts()) context->Reset();
}

void Contexts::RecycleDestroyed() {
    // Ask both memories before testing, because `||` could skip the second call.
    const bool inWorld = memory.TakeDestroyed(), inRecords = records.TakeDestroyed();
    if (!inWorld && !inRecords) return;
    for (Ecs::ContextBase* context : allContexts()) context->RecycleDestroyed();
}

namespace Gameplay {

ECSTennisContexts::ECSTennisContexts(float factor) { game().SetECSTimeScale(factor); }

ECSTennisContexts::ECSTennisContexts(float factor, int32_t randomSeed) : ECSTennisContexts(factor) {
    game().SetECSSeed(randomSeed);
}

}  // namespace Gameplay
