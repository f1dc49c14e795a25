#pragma once

#include "ecs/contexts/Contexts.h"
#include "platform/math/Vector2.h"

namespace Gameplay {

// The visible targets of the current round, and the animals in them.
class BullseyeTargets {
public:
    explicit BullseyeTargets(GameContext& game);

    bool Empty() const { return targets.Empty(); }
    auto begin() const { return targets.begin(); }
    auto end() const { return targets.end(); }

    // Returns the target that is closest to this point, ignoring targets without a position. If there is none within
    // 100 m, returns the first target.
    GameEntity& Nearest(Platform::Vector2 place) const;
    void Open() const;
    void Close() const;
    bool IsFirstMoving() const;

private:
    const Ecs::Group<GameEntity>& targets;
};

}  // namespace Gameplay
