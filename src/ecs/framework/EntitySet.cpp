#include "ecs/framework/EntitySet.h"

#include <string>

#include "ecs/framework/EcsError.h"

namespace Ecs {

void EntitySetBase::TakeSpare() {
    Buffer* unused = &first;
    while (unused->users != 0) {
        if (!unused->spare) unused->spare = std::make_unique<Buffer>();
        unused = unused->spare.get();
    }
    unused->entities.CopyFrom(current->entities);
    current = unused;
}

void EntitySetBase::ThrowNotSingle() const {
    throw EcsError("Cannot get the only entity of a set with " + std::to_string(Size()) + " entities!",
                   "You should check the size of the set first.");
}

}  // namespace Ecs
