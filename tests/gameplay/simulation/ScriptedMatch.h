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

// A match without a display, a network or rules of a rally: two players on the real court, whose inputs a
// script makes. Player 1 serves from the near end. Tuned by values of its own, so that nobody who tunes the
// game breaks its tests.
class ScriptedMatch {
public:
    static constexpr int32_t BallId = 9;

    explicit ScriptedMatch(float timeScale = 1.0f);

    // The inputs count for the next step only.
    void Throw();
    void Receive(GameEntity& player);
    void Move(GameEntity& player, Platform::Vector3 target);
    // Aims the planned contact at the point, to land there after that time.
    void Stroke(GameEntity& player, Platform::Vector3 target, float timeToLand);
    void Step();

    int32_t Tick() const { return server->eCSClock().Tick; }
    Platform::Vector3 BallPosition() const;
    // The place of ball and players as a line of text.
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
