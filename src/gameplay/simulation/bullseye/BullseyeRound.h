#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

struct BullseyeSetupTurnController;
struct ECSBullseyeHitResultComponent;

// Gives a target its place in the turn. One that the turn has no key for lies nowhere and cannot be hit.
void TargetSetup(const BullseyeSetupTurnController& turn, size_t index, GameEntity& target);

// What client and server do alike with the machine, the targets, the ball and the player of a round.
class BullseyeRound {
public:
    explicit BullseyeRound(Contexts& contexts);

    // Every entity that a round needs is there.
    bool IsPlayable() const;
    // The machine launches its first ball in the same step. A turn without balls is over at once.
    void Start(GameStateEntity& match) const;
    // Takes the ball out of play. The result goes.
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
