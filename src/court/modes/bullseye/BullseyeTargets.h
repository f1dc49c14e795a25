#pragma once

#include "ecs/contexts/Contexts.h"
#include "platform/math/Vector2.h"

namespace Gameplay {

// The creatures in the targets of a round, as its player sees them.
class BullseyeTargets {
public:
    explicit BullseyeTargets(GameContext& game);

    bool Empty() const { return targets.Empty(); }
    auto begin() const { return targets.begin(); }
    auto end() const { return targets.end(); }

    // Of those that have a place; the first where none is near.
    GameEntity& Nearest(Platform::Vector2 place) const;
    void Open() const;
    void Close() const;
    bool IsFirstMoving() const;

private:
    const Ecs::Group<GameEntity>& targets;
};

}  // namespace Gameplay
