#pragma once

#include "ecs/contexts/Contexts.h"
#include "gameplay/simulation/court/ECSBotRules.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "platform/random/UniformRandom.h"

// Where bots aim. Targets lie on the ground.
namespace Gameplay {

class BotTargets {
public:
    // For one stroke of the team at the state's score.
    BotTargets(GameContext& game, const GameStateEntity& state, Team team, Platform::UniformRandom& random);

    // Where the ball must land: in the service box as long as the team serves.
    Rect GetWithinBoundsRect() const { return inbounds; }

    // Serves go into the far half of the box; other strokes into the quarter in which the opponent is.
    Vector3 GetTargetPositionCloseToOpponent(Vector3 opponent);
    Vector3 GetRandomTargetPosition();
    // Along one of the lines.
    Vector3 GetNobleTargetPosition();
    // Beyond a line, by up to the distance.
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
