#include "tests/gameplay/simulation/ScriptedMatch.h"

#include <cstdio>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/ball/FlightConstants.h"
#include "gameplay/simulation/court/GameplayAssetsManager.h"
#include "tests/gameplay/Rules.h"
#include "tests/gameplay/Tune.h"

namespace Gameplay {

namespace {

constexpr const char* Parameters = R"({
    "effectiveStrokeSpeedCurve": [[0.35, 0], [0.42, 0.3], [0.6, 0.7], [0.75, 0.9], [0.9, 1]],
    "reachByHandicapTime": [[-0.4, 0.7], [0, 1]],
    "strokeTimeTolerance": 0.3, "moveInputBlockTimeMs": 200, "letRestitution": 0.2, "letFriction": 0.5,
    "automaticMovementSpeedModifier": 0.6, "automaticMovementOffset": 5, "automaticMovementClampValue": 2
})";
constexpr const char* Stamina = R"({
    "speedHandicapCurve": [[0, 0.35], [0.3, 0.12], [0.6, 0]], "staminaRallyRecoverRatio": 0.5,
    "staminaConsumptionK": 0.07, "staminaSpeedRelaxedK": 0.4, "staminaSpeedReceiveK": 1
})";
constexpr const char* Animations = R"({
    "prepares": [{"name": "Prepare", "prepareDuration": 0.5}],
    "swings": [
        {"name": "Serve", "strokeAnimationDuration": 0.8, "strokeContactTime": 0.1, "rootMotion": [[0, 0], [0.8, 50]]},
        {"name": "Stroke", "strokeAnimationDuration": 0.6, "strokeContactTime": 0.1, "rootMotion": [[0, 0], [0.6, 30]]}
    ],
    "prepareStates": [{"name": "Prepare_Forehand", "animationName": "Prepare"},
                      {"name": "Prepare_Backhand", "animationName": "Prepare"},
                      {"name": "Prepare_Service", "animationName": "Prepare"},
                      {"name": "Prepare_Smash", "animationName": "Prepare"}],
    "swingStates": [{"name": "Swing_Service", "animationName": "Serve"},
                    {"name": "Swing_Smash", "animationName": "Stroke"},
                    {"name": "Swing_Forehand", "animationName": "Stroke"},
                    {"name": "Swing_Backhand", "animationName": "Stroke"}]
})";
constexpr const char* Terrain = R"({"terminalVelocity": [0, -22, 0], "recoverTimeMultiplier": 1})";

template <class T>
void Read(T& record, const char* text) {
    Tune(record, text);
    if constexpr (std::is_same_v<T, AnimationMetadata>) record.OnLoaded();
}

// Returns the attributes of a typical player. Running towards the net is faster than running along it, and running away
// from it is slower.
Metagame::AttributesUtil StrengthsOfPlayers() {
    Metagame::AttributesUtil strengths = OrdinaryAttributes();
    strengths.Physics.ForwardSpeedMultiplier = 1.5f;
    strengths.Physics.BackwardSpeedMultiplier = 0.8f;
    return strengths;
}

}  // namespace

ScriptedMatch::ScriptedMatch(float timeScale) : court(GameplayAssetsManager().CreateSinglesCourtProperties()) {
    Read(config.Parameters, Parameters);
    Read(config.StaminaParameters, Stamina);
    Read(config.AnimationMetadata, Animations);
    Read(terrain, Terrain);
    world.game().ReplaceECSTimeScale(timeScale);
    rules = std::make_unique<ECSRules>(OneServes(court));
    GameStateEntity* match = world.gameState().CreateEntity();
    match->setECSGameState(true);
    match->AddECSRules(rules.get());
    match->AddECSCourtTerrain(&terrain, terrain.TerminalVelocity(), terrain.RecoverTimeMultiplier());
    match->AddECSScore({});

    server = fixture.AddPlayer(1, Team::A, rules->GetServerPosition(0, 0, Team::A), StrengthsOfPlayers());
    server->AddECSServer(0);
    receiver = fixture.AddPlayer(2, Team::B, rules->GetServeReceiverPosition(0, 0, Team::B), StrengthsOfPlayers());
    receiver->setECSServiceReceiver(true);
    for (GameEntity* player : {server, receiver}) {
        const int32_t id = player->eCSPlayer().Id;
        player->AddECSStrokeSeed(id);
        AddAreas(world.gameState(), id);
    }
    ball = world.game().CreateEntity();
    ball->AddECSBall({.Id = BallId, .RadiusInFlight = 0.033f});
    ball->AddECSClock(Tick());
    ball->setECSClockable(true);
    ball->AddECSBallScore({});

    lookAhead.Contexts = std::make_unique<ECSTennisContexts>(1.0f);
    lookAhead.Systems = std::make_unique<ECSSimulationSystems>(config, *lookAhead.Contexts, lookAhead);
    simulation = std::make_unique<ECSSimulationSystems>(config, world, lookAhead);
}

void ScriptedMatch::Throw() { NewInput().AddECSThrowInput(Tick() + 1, server->eCSPlayer().Id); }

void ScriptedMatch::Receive(GameEntity& player) {
    NewInput().AddECSReceiveBallInput(Tick() + 1, player.eCSPlayer().Id, BallId);
}

void ScriptedMatch::Move(GameEntity& player, Platform::Vector3 target) {
    NewInput().AddECSMoveInput(Tick() + 1, player.eCSPlayer().Id, target);
}

void ScriptedMatch::Stroke(GameEntity& player, Platform::Vector3 target, float timeToLand) {
    const Platform::Vector3 velocity = TrajectoryMath::GetWorldSpaceInitialVelocity(
        FlightConstants(1.0f, terrain.TerminalVelocity()), player.eCSStrokeContact().StrokePoint, target, timeToLand);
    NewInput().AddECSStrokeInput({.SimulationTick = Tick() + 1,
                                  .OwnerId = player.eCSPlayer().Id,
                                  .BallId = BallId,
                                  .InitialVelocity = velocity,
                                  .TargetPosition = target,
                                  .SwipeNormalizedSpeed = 0.5f,
                                  .SwipeDirection = velocity,
                                  .SwipeLength = 1.0f,
                                  .SwipeSpeed = 0.2f});
}

void ScriptedMatch::Step() {
    for (GameEntity* entity : {server, receiver, ball}) ++entity->eCSClock().Tick;
    for (GameEntity* holder : world.game().GetGroup(GameMatcher::ECSStrokeCollisionHolder)) {
        holder->RemoveECSStrokeCollisionHolder();
    }
    simulation->Execute();
    simulation->Cleanup();
    for (InputEntity* input : world.input().GetEntities()) input->Destroy();
    for (TimeoutEntity* timer : world.timeout().GetEntities()) timer->Destroy();
    world.RecycleDestroyed();
}

Platform::Vector3 ScriptedMatch::BallPosition() const {
    if (!ball->hasECSFlightState()) return {};
    return ball->eCSFlightState().Trajectory().PositionAtTime(ball->eCSBall().ParametricTime);
}

std::string ScriptedMatch::Describe() const {
    const Platform::Vector3 at = BallPosition();
    const Platform::Vector3 one = server->eCSPosition().Position;
    const Platform::Vector3 two = receiver->eCSPosition().Position;
    char text[160];
    std::snprintf(text, sizeof text, "%4d  ball %6.2f %5.2f %6.2f   server %6.2f %6.2f   receiver %6.2f %6.2f", Tick(),
                  at.x, at.y, at.z, one.x, one.z, two.x, two.z);
    return text;
}

}  // namespace Gameplay
