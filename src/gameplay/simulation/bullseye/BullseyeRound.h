#pragma once

#include "ecs/contexts/Contexts.h"

namespace Gameplay {

struct BullseyeSetupTurnController;
struct ECSBullseyeHitResultComponent;

// Copies the position and the rings of the turn's target with this index to `target`. If the turn has fewer targets,
// moves `target` to position zero, which marks it as unused.
void TargetSetup(const BullseyeSetupTurnController& turn, size_t index, GameEntity& target);

// The steps of a Bullseye round that are the same on client and server. They control the ball machine, the targets, the
// ball and the player.
class BullseyeRound {
public:
    explicit BullseyeRound(Contexts& contexts);

    // Returns true if the match contains a ball machine, targets, a player and a ball.
    bool IsPlayable() const;
    // Starts the round. The ball machine launches its first ball in the same step. A round without balls ends at once.
    void Start(GameStateEntity& match) const;
    // Adds the score of the result to the match's score, takes the ball out of play, and destroys the result.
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
