#pragma once

#include "ecs/contexts/Contexts.h"
#include "gameplay/simulation/court/ECSBotRules.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "platform/random/UniformRandom.h"

// Chooses the point on the ground where a bot's stroke should land.
namespace Gameplay {

class BotTargets {
public:
    // Prepares the targets for one stroke of the given team. `state` contains the score, on which the service box
    // depends.
    BotTargets(GameContext& game, const GameStateEntity& state, Team team, Platform::UniformRandom& random);

    // Returns the area in which the ball must land. It's the service box if the team is serving.
    Rect GetWithinBoundsRect() const { return inbounds; }

    // Returns a random target. For a serve, it's in the half of the service box that's farther from the net. For any
    // other stroke, it's in the quarter of the opponent's half that's closest to the opponent.
    Vector3 GetTargetPositionCloseToOpponent(Vector3 opponent);
    Vector3 GetRandomTargetPosition();
    // Returns a random target close to one of the lines.
    Vector3 GetNobleTargetPosition();
    // Returns a random target outside the court, at most `furthestOut` meters beyond a line.
    Vector3 GetMissedTargetPosition(float furthestOut);

private:
    Vector3 GetRandomPosition(const Rect& area);
    Rect GetBaselineRect() const;
    Rect GetClosestRectFromOpponent(Vector3 opponent) const;

    const ECSBotRules& botRules;
    Team team;
    bool serving;
    Rect inbounds;
    Platform::UniformRandom& random;
};

}  // namespace Gameplay
