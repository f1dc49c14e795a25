#include "ecs/framework/EntitySet.h"

#include "ecs/framework/EcsError.h"

namespace Ecs {

std::vector<EntityBase*>& EntitySetBase::Writable() {
    if (current->users == 0) return current->entities;
    const std::vector<EntityBase*>& before = current->entities;
    const auto spare = std::find_if(buffers.begin(), buffers.end(), [](const auto& b) { return b->users == 0; });
    if (spare == buffers.end()) {
        current = buffers.emplace_back(std::make_unique<Buffer>()).get();
    } else {
        current = spare->get();
    }
    current->entities = before;
    return current->entities;
}

bool EntitySetBase::Remove(EntityBase* entity) {
    if (!Contains(entity)) return false;
    auto& entities = Writable();
    entities.erase(std::find(entities.begin(), entities.end(), entity));
    return true;
}

EntityBase* EntitySetBase::GetSingle() const {
    if (Size() == 1) return current->entities.front();
    throw EcsError("Cannot get the single entity of a set of " + std::to_string(Size()) + "!",
                   "You should check the size of the set first.");
}

}  // namespace Ecs
