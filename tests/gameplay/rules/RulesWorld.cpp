/*
 * Builds a small match world in which the rule systems run for real while a test scripts the
 * strokes. The constructor creates the clock, ball, game state and players, then registers the
 * systems in the order in which each step executes them. A stroke travels through a timer: Strike
 * creates it, the timer systems mark it as expired, and Play then calls Hit to give the ball its
 * new flight. Inputs and remote requests last until the final system of a step destroys them.
 */
#include "tests/gameplay/rules/RulesWorld.h"

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/rules/clocks/EntityClockSystems.h"
#include "gameplay/rules/matchend/MatchReportSystems.h"
#include "gameplay/rules/rally/ECSGameStateFlowSystems.h"
#include "gameplay/rules/rally/MatchCommentary.h"
#include "gameplay/rules/score/ECSStringsEffectResetSystem.h"
#include "gameplay/rules/timers/ECSTimeoutHealthSystem.h"
#include "gameplay/rules/timers/FixedTimerSystems.h"
#include "gameplay/rules/timers/FlightTimeoutSystems.h"
#include "tests/gameplay/Rules.h"
#include "tests/gameplay/Tune.h"
#include "tests/gameplay/simulation/PlayerFixture.h"

namespace Gameplay {

namespace {

// Lets a plain function run as a system, so that scripted code gets a fixed place between the rule
// systems.
struct Script final : Ecs::IExecuteSystem {
    explicit Script(std::function<void()> run) : run(std::move(run)) {}
    void Execute() override { run(); }
    std::function<void()> run;
};

// Strike uses this value both for the stroke's stated duration and for its timer, so the two can't
// disagree.
constexpr int SwingTicks = 6;

}  // namespace

// The rules can be built from assets here because assets is declared earlier in the class and is
// therefore already initialised.
RulesWorld::RulesWorld(int32_t pointsToWin)
    : rules(std::make_unique<ECSRules>(BothServe(assets->SinglesCourtProperties, pointsToWin))) {
    Tune(assets->Config.Parameters, R"({"serveTimeout": 12, "latencyTolerance": 0.5, "strokeTimeTolerance": 0.3})");
    GameContext& game = contexts.game();
    GameEntity* globalClock = game.CreateEntity();
    globalClock->AddECSClock(0);
    globalClock->setECSGlobalClock(true);
    ball = game.CreateEntity();
    ball->AddECSBall({.RadiusInFlight = 0.033f});
    gameState = contexts.gameState().CreateEntity();
    gameState->setECSGameState(true);
    gameState->AddECSClock(0);
    // The entity gets a plain pointer. The rules member keeps ownership and must outlive each use
    // through the entity.
    gameState->AddECSRules(rules.get());
    gameState->AddECSRallyCounter(0);
    gameState->AddECSScore({});
    gameState->setECSStartGame(true);
    contexts.timeout().CreateEntity()->AddECSTimeoutsHealth({});
    players[0] = MakePlayer(1, Team::A);
    players[1] = MakePlayer(2, Team::B);

    // The order matters. Timers run before Play, so a swing that expires in this step also strikes
    // the ball in this step, and the rule systems after Play already see the new flight.
    systems.Add<ECSServerClockSystem>(game, contexts.gameState());
    systems.Add<ECSFixedTimerSystems>(contexts);
    systems.Add<Script>([this] { Play(); });
    systems.Add<ECSPlayerTimeoutSystems>(assets->Config, contexts);
    systems.Add<ECSGameStateFlowSystems>(assets->Config, contexts);
    systems.Add<ECSStringsEffectResetSystem>(game, contexts.gameState());
    systems.Add<ECSTimeoutHealthSystem>(game, contexts.gameState(), contexts.timeout());
    systems.Add<ECSStartGameSerializerSystem>(session, contexts.gameState());
    systems.Add<ECSMatchEndServerSystem>(session, game, contexts.gameState(), contexts.history(), contexts.timeout());
    systems.Add<ECSReplayMatchEndServerSystem>(session, contexts.gameState());
    systems.Add<MatchCommentary>(contexts.gameState(), [this](int32_t tick, const std::string& words) {
        commentary.push_back(std::to_string(tick) + " " + words);
    });
    // Must stay last: the rule systems above have then seen the inputs of this step, and the next
    // step doesn't handle them again.
    systems.Add<Script>([this] {
        for (InputEntity* input : contexts.input().GetEntities()) input->Destroy();
        for (RemoteStateEntity* request : contexts.remoteState().GetEntities()) request->Destroy();
    });
}

GameEntity* RulesWorld::MakePlayer(int32_t id, Team team) {
    GameEntity* player = contexts.game().CreateEntity();
    player->AddECSPlayer({.Id = id});
    player->AddECSTeam(team);
    player->AddECSConsumable({.ItemId = "string" + std::to_string(id)});
    // Both players point to the same attributes member, so a change to it affects both.
    player->AddECSGameplayAttributes(&attributes);
    // The statistics live on a separate entity in the GameState context and are tied to the player
    // only by OwnerId.
    GameStateEntity* stats = contexts.gameState().CreateEntity();
    stats->AddECSMatchStatsStringSkillsPoints({.OwnerId = id});
    stats->AddECSMatchStatsWinner({.OwnerId = id});
    AddAreas(contexts.gameState(), id);
    return player;
}

void RulesWorld::Run(int ticks) {
    for (; ticks > 0; --ticks) {
        // Recycling happens before a step, so entities destroyed in the last step of a call aren't
        // recycled until the next call.
        contexts.RecycleDestroyed();
        systems.Execute();
    }
}

// Swings are handled before the test's script, so the script finds the ball already struck. The
// expired flag lasts one step, which gives one Hit per swing.
void RulesWorld::Play() {
    for (const TimeoutEntity* swing : contexts.timeout().GetGroup(TimeoutMatcher::ECSStrokeDelay)) {
        if (swing->isECSExpired()) Hit();
    }
    play();
}

// Only one striker and shot are remembered, so a second call before the ball is struck changes the
// pending swing too. The timer first counts in the next step: a call from the script in step 10
// strikes the ball in step 16.
void RulesWorld::Strike(int32_t playerId, Shot newShot) {
    striker = playerId;
    shot = newShot;
    InputEntity* input = contexts.input().CreateEntity();
    input->AddECSPreStrokeInput({.OwnerId = playerId});
    input->setECSApproved(true);
    TimeoutEntity* swing = contexts.timeout().CreateEntity();
    swing->AddECSStrokeDelay({.PlayerId = playerId, .TicksDuration = SwingTicks});
    swing->AddECSFixedTimer(SwingTicks);
    swing->setECSDestroyWhenExpired(true);
}

void RulesWorld::Hit() {
    const TrajectoryMath::WorldConstants air{1.0f, -9.8f, {0, -22, 0}};
    // Player 1 strikes from z = -8 and player 2 from z = 8, both towards the net at z = 0.
    const float way = striker == 1 ? 1.0f : -1.0f;
    const Vector3 from{0, 1, -8 * way};
    // Must be read before the flight state is replaced below. Afterwards the ball always has one,
    // and no stroke would count as a service.
    const bool service = players[striker - 1]->hasECSServer() && !ball->hasECSFlightState();
    ball->ReplaceECSFlightState(from,
                                TrajectoryMath::GetWorldSpaceInitialVelocity(air, from, {0, shot.heightAtNet, 0}, 0.4f),
                                {0.7f, 0.6f, 0.7f}, air, 0.033f, 0.914f, {-5.03f, 0, 10.06f, 1.07f},
                                service ? StrokeType::Service : StrokeType::Forehand, {0.033f, 1.0f}, {0.2f, 0.5f});
    ball->eCSFlightState().GenerateTrajectory();
    ball->ReplaceECSOwner(striker);
    ball->setECSInGame(true);
    ball->setECSService(service);
    ball->setECSLandInbounds(shot.in);
    // A shot scripted as in still has no valid trajectory if it fails to cross the net.
    ball->setECSValidTrajectory(shot.in && ball->eCSFlightState().CrossNet());
    // The contact belongs to the reception of the previous flight and must not carry over to this
    // one.
    if (ball->hasECSStrokeContact()) ball->RemoveECSStrokeContact();
}

void RulesWorld::ReportReception(int ticksToContact) {
    // The contact on the ball is the only difference from ReportOutOfReach. Hit has removed the
    // previous one, so without this line the same input means that nobody reaches the ball.
    ball->ReplaceECSStrokeContact({.TicksFromInitialPosition = ticksToContact, .StrokeType = StrokeType::Forehand});
    ReportOutOfReach();
}

void RulesWorld::ReportOutOfReach() {
    InputEntity* input = contexts.input().CreateEntity();
    input->AddECSPreReceiveBallInput({});
    input->setECSApproved(true);
}

// Relies on the constructor creating exactly one entity with this component.
const ECSTimeoutsHealthComponent& RulesWorld::Health() {
    return contexts.timeout().GetGroup(TimeoutMatcher::ECSTimeoutsHealth).SingleEntity()->eCSTimeoutsHealth();
}

}  // namespace Gameplay
