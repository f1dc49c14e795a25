#pragma once

#include <array>
#include <string>

#include "flight/CourtTerrainPropertiesAsset.h"
#include "gameplay/simulation/ECSSimulationSystems.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/receive/ReceiveStrategyWrapper.h"
#include "gameplay/simulation/tuning/GameConfig.h"
#include "tests/gameplay/simulation/PlayerFixture.h"

namespace Gameplay {

// A match on the real court, without graphics, network or rules. Tests control both players. Player 1 serves from the
// near end. The match has its own tuning values, so that changes to the game's values don't affect tests.
class ScriptedMatch {
public:
    static constexpr int32_t BallId = 9;

    explicit ScriptedMatch(float timeScale = 1.0f);

    // Each of the next three functions creates an input, which takes effect in the next step.
    void Throw();
    void Receive(GameEntity& player);
    void Move(GameEntity& player, Platform::Vector3 target);
    // Strikes the ball at the planned moment. The ball then lands on the target after the given number of seconds.
    void Stroke(GameEntity& player, Platform::Vector3 target, float timeToLand);
    void Step();

    int32_t Tick() const { return server->eCSClock().Tick; }
    Platform::Vector3 BallPosition() const;
    // Returns the current tick and the positions of the ball and the players as a line of text.
    std::string Describe() const;

    PlayerFixture fixture;
    ECSTennisContexts& world = fixture.world;
    GameEntity* server;
    GameEntity* receiver;
    GameEntity* ball;
    GameConfig config;

private:
    InputEntity& NewInput() { return *world.input().CreateEntity(); }

    TennisCourtPropertiesAsset court;
    CourtTerrainPropertiesAsset terrain;
    std::unique_ptr<ECSRules> rules;
    ReceiveStrategyWrapper lookAhead;
    std::unique_ptr<ECSSimulationSystems> simulation;
};

}  // namespace Gameplay
