/*
 * Builds the starting state of a match, on which the systems of a server or a client can then run.
 * The constructor fills one entity with the state of the game, adds the two players through
 * MakePlayer, and adds the ball last. The entities live in the contexts, while the world itself
 * owns the rules, assets and attributes that were used to set them up.
 */
#include "tests/gameplay/worlds/MatchWorld.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/ECSSimulationSystems.h"
#include "gameplay/simulation/players/PlayerAttributes.h"
#include "tests/gameplay/Rules.h"
#include "tests/gameplay/simulation/PlayerFixture.h"

namespace Gameplay {

// The rules are built from the court in the assets, so assets must stay declared before rules in
// the struct.
MatchWorld::MatchWorld(int32_t pointsToWin)
    : rules(std::make_unique<ECSRules>(BothServe(assets->SinglesCourtProperties, pointsToWin))) {
    // The look-ahead simulation gets contexts of its own, with the same arguments as the main
    // ones. They must exist before its systems, which take a reference to them.
    lookAhead.Contexts = std::make_unique<ECSTennisContexts>(1.0f, 7);
    lookAhead.Systems = std::make_unique<ECSSimulationSystems>(assets->Config, *lookAhead.Contexts, lookAhead);

    gameState = contexts.gameState().CreateEntity();
    gameState->setECSGameState(true);
    gameState->AddECSClock(0);
    gameState->AddECSRules(rules.get());
    gameState->AddECSCourtProperties(assets->SinglesCourtProperties.CourtLimitsRect());
    CourtTerrainPropertiesAsset& terrain = assets->TourCourtProperties.GetCourtTerrainProperties("Tour1");
    gameState->AddECSCourtTerrain(&terrain, terrain.TerminalVelocity(), terrain.RecoverTimeMultiplier());
    gameState->AddECSRallyCounter(0);
    gameState->AddECSScore({});

    players[0] = MakePlayer(1, Team::A);
    players[1] = MakePlayer(2, Team::B);
    ball = contexts.game().CreateEntity();
    ball->AddECSBall({.RadiusInFlight = assets->Config.Parameters.BallRadius()});
    ball->AddECSBallScore({});
    ball->AddECSClock(0);
}

// The id must be 1 or 2, because it also selects the slot that keeps the player's attributes. Both
// players get the same attributes, and differ only in id, team and stroke seed.
GameEntity* MatchWorld::MakePlayer(int32_t id, Team team) {
    auto& own = attributes[id - 1];
    own = std::make_unique<Metagame::GameplayAttributes>(OrdinaryAttributes(), OrdinaryCurves());
    GameEntity* player = contexts.game().CreateEntity();
    player->AddECSClock(0);
    player->AddECSPosition({});
    player->AddECSPlayer({.Id = id});
    player->AddECSTeam(team);
    player->AddECSBias({.AngleWeight = 80.0f, .InputWeight = 5.0f, .PowerWeight = 50.0f});
    player->AddECSStrokeSeed(id);
    player->AddECSPowerDump({.AbsoluteWhole = true});
    player->AddECSRandomPolarInputType({});
    player->setECSGaussianDistribution(true);
    player->setECSPolarErrorMultiplierWithSwipeSpeed(true);
    ApplyAttributes(*player, *own);
    ApplyStringSkillsAttributes(*player, *own, 7);
    player->setECSAutomaticWalker(true);
    AddAreas(contexts.gameState(), id);
    return player;
}

}  // namespace Gameplay
