#pragma once

#include <memory>
#include <vector>

#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/players/PlayerAttributes.h"
#include "platform/math/AnimationCurve.h"

namespace Gameplay {

// Returns a curve that is a straight line between two points, and constant before and after them.
inline Platform::AnimationCurve Line(float fromTime, float fromValue, float toTime, float toValue) {
    return Platform::AnimationCurve::Linear({{fromTime, fromValue}, {toTime, toValue}});
}

// Returns the attributes of an ordinary, right-handed player.
inline Metagame::AttributesUtil OrdinaryAttributes() {
    Metagame::AttributesUtil attributes;
    Metagame::PhysicsAttributes& physics = attributes.Physics;
    physics.Stamina = 100.0f;
    physics.MaxShotSpeed = 40.0f;
    physics.CharacterSpeed = 5.0f;
    physics.Height = 1.8f;
    physics.Reach = 0.9f;
    physics.VerticalReachFactor = 1.5f;
    physics.ForwardSpeedMultiplier = 1.0f;
    physics.BackwardSpeedMultiplier = 1.0f;
    physics.ForehandAttributes = {1.0f, 1.0f};
    physics.BackhandAttributes = {0.9f, 1.0f};
    physics.ServeAttributes = {1.0f, 80.0f};
    physics.VolleyAttributes = {0.8f, 1.0f};
    physics.BallScoreAttributes.ReceivingAngleScoreConstant = 10.0f;
    physics.BallScoreAttributes.ReceivingInputScoreConstant = 2.0f;
    attributes.DeckDependent.ResponseTime = 0.2f;
    attributes.DeckDependent.UnableToSwing = 0.4f;
    attributes.DeckDependent.MaxPenalizedHandicapTime = 0.5f;
    attributes.DeckDependent.MaxScoreHandicapScorePenalty = -20.0f;
    attributes.DeckDependent.MinQuickCatchScoreOverride = 60;
    attributes.DeckDependent.MaxQuickCatchScoreOverride = 85;
    attributes.DeckDependent.MinLongCatchScoreOverride = 50;
    attributes.DeckDependent.MaxLongCatchScoreOverride = 70;
    return attributes;
}

inline Metagame::BallScoringCurves OrdinaryCurves() {
    return {.ScoreByBallSpeedCurve = Line(0, 40, 40, 0),
            .ScoreByBallRelativeHeightCurve = Line(0, 0, 1, 20),
            .ScoreByBallAbsoluteHeightCurve = std::nullopt,
            .ScoreByBallDistanceCurve = Line(0, 0, 1, 40),
            .NormalizedScoreByNormalizedHandicapTimeCurve = Line(-1, 1, 0, 0)};
}

// Adds two areas for the player: one in which their balls must land, and one in which the player may walk. Both areas
// are empty until the rules of the match set them.
inline void AddAreas(GameStateContext& gameState, int32_t playerId) {
    GameStateEntity* inbounds = gameState.CreateEntity();
    inbounds->AddECSInboundsArea(playerId);
    inbounds->AddECSRect({});
    GameStateEntity* walkArea = gameState.CreateEntity();
    walkArea->AddECSWalkArea(playerId);
    walkArea->AddECSRect({});
}

// A match world without systems. Tests add players to it.
class PlayerFixture {
public:
    GameEntity* AddPlayer(int id, Team team, Platform::Vector3 position,
                          const Metagame::AttributesUtil& attributes = OrdinaryAttributes()) {
        owned.push_back(std::make_unique<Metagame::GameplayAttributes>(attributes, OrdinaryCurves()));
        GameEntity* player = world.game().CreateEntity();
        player->AddECSPlayer({.Id = id});
        player->AddECSTeam(team);
        player->AddECSClock(100);
        player->setECSClockable(true);
        player->AddECSPosition(position);
        ApplyAttributes(*player, *owned.back());
        ApplyStringSkillsAttributes(*player, *owned.back(), 1);
        player->AddECSBias({.AngleWeight = 1.0f, .InputWeight = 1.0f, .PowerWeight = 1.0f});
        return player;
    }

    ECSTennisContexts world{1.0f};

private:
    std::vector<std::unique_ptr<Metagame::GameplayAttributes>> owned;
};

}  // namespace Gameplay
