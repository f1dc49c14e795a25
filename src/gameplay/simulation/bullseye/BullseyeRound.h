#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

struct BullseyeSetupTurnController;
struct ECSBullseyeHitResultComponent;

// Sets a target's position and rings for the turn. If the turn has fewer targets, this one gets position zero and can't
// be hit.
void TargetSetup(const BullseyeSetupTurnController& turn, size_t index, GameEntity& target);

// The steps of a round that client and server share. They control the ball machine, the targets, the ball and the
// player.
class BullseyeRound {
public:
    explicit BullseyeRound(Contexts& contexts);

    // Returns true if all entities that a round needs exist.
    bool IsPlayable() const;
    // Starts the round. The machine launches its first ball in the same step. A turn without balls ends at once.
    void Start(GameStateEntity& match) const;
    // Adds the result's score, takes the ball out of play, and destroys the result.
    void Apply(GameEntity& result, GameStateEntity& match) const;
    bool IsMachineEmpty() const;
    void End(GameStateEntity& match) const;

private:
    void Release(GameEntity& player) const;

    TimeoutContext& timeout;
    const Ecs::Group<GameEntity>& machines;
    const Ecs::Group<GameEntity>& targets;
    const Ecs::Group<GameEntity>& players;
    const Ecs::Group<GameEntity>& balls;
};

}  // namespace Gameplay
