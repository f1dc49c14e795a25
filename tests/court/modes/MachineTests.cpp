#include <gmock/gmock.h>

#include "court/modes/practice/machine/BallMachineCommand.h"
#include "court/modes/practice/machine/BallMachineRequestSystems.h"
#include "court/modes/practice/machine/ECSBallMachineSystems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/practice.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/rules/timers/FixedTimerSystems.h"
#include "gameplay/simulation/ball/MachineShot.h"
#include "gameplay/simulation/court/GameplayAssetsManager.h"
#include "match/building/PracticeEntities.h"
#include "tests/gameplay/Rules.h"

using namespace Gameplay;
using Platform::Vector3;

namespace {

class MachineTest : public testing::Test {
protected:
    MachineTest() {
        GameStateEntity* state = contexts.gameState().CreateEntity();
        state->AddECSRules(&rules);
        state->AddECSCourtTerrain(&grounds.GetCourtTerrainProperties("Tour1"), {0, -22, 0}, 1.0f);
        GameEntity* machine = contexts.game().CreateEntity();
        machine->AddECSBallMachine({0, 1.2f, 0});
        machine->AddECSPlayer({.Id = BallMachineId});
        machine->AddECSPosition({0, 0, 15});
        ball.AddECSBall({.RadiusInFlight = 0.033f});
    }

    GameEntity& AddCommand(int32_t order, int32_t repetitions) {
        GameEntity& command = *contexts.game().CreateEntity();
        command.AddECSBallMachineCommand(order);
        command.AddECSBallMachineRepetitions(repetitions);
        return command;
    }
    void Tick() {
        timers.Execute();
        systems.Execute();
    }
    Vector3 LaunchVelocity() const { return ball.eCSFlightState().InitialVelocity; }

    ECSTennisContexts contexts{1.0f};
    TourCourtPropertiesAsset grounds = GameplayAssetsManager().CreateTourCourtProperties();
    const TennisCourtPropertiesAsset court = GameplayAssetsManager().CreateSinglesCourtProperties();
    ECSRules rules = OneServes(court, -1);
    GameConfig config;
    ECSFixedTimerSystems timers{contexts};
    ECSBallMachineSystems systems{config, contexts};
    GameEntity& ball = *contexts.game().CreateEntity();
};

}  // namespace

TEST_F(MachineTest, MachineShootsScriptedBallsInOrder) {
    AddCommand(1, 1).AddECSBallMachineVelocity({1, 4, -24});
    AddCommand(0, 1).AddECSBallMachineVelocity({0, 3, -30});
    CreateBallMachineRequest(contexts.timeout(), 0, 2);
    Tick();
    EXPECT_FALSE(ball.hasECSFlightState());
    Tick();
    EXPECT_EQ(LaunchVelocity(), Vector3(0, 3, -30));
    EXPECT_EQ(ball.eCSOwner().Id, BallMachineId);

    CreateBallMachineRequest(contexts.timeout(), 0, 1);
    Tick();
    EXPECT_EQ(LaunchVelocity(), Vector3(1, 4, -24));
    CreateBallMachineRequest(contexts.timeout(), 0, 1);
    Tick();
    EXPECT_EQ(LaunchVelocity(), Vector3(1, 4, -24));
    EXPECT_TRUE(contexts.game().GetGroup(GameMatcher::ECSBallMachineCommand).Empty());
}

TEST_F(MachineTest, RandomBallLandsAtItsTarget) {
    GameStateEntity* area = contexts.gameState().CreateEntity();
    area->AddECSInboundsArea(BallMachineId);
    const Platform::Rect inbounds{-4, -11, 8, 10};
    area->AddECSRect(inbounds);
    GameEntity& command = AddCommand(0, 5);
    command.setECSBallMachineRandom(true);
    const Vector3 target = BallMachineCommand::GetRandomShot(command, inbounds).target;
    EXPECT_TRUE(inbounds.Contains({target.x, target.z}));
    CreateBallMachineRequest(contexts.timeout(), 0, 1);
    Tick();
    const Vector3 landing = ball.eCSFlightState().Trajectory().BouncePosition(1);
    EXPECT_NEAR(landing.x, target.x, 0.05f);
    EXPECT_NEAR(landing.z, target.z, 0.05f);
}

TEST_F(MachineTest, NextBallWaitsUntilTheStrokeHasLanded) {
    AddCommand(0, INT32_MAX).AddECSBallMachineVelocity({0, 3, -30});
    contexts.game().CreateEntity()->AddECSBallMachineCommandDelay(15);
    CreateBallMachineRequest(contexts.timeout(), 0, 1);
    Tick();
    CreateBallMachineRequest(contexts.timeout(), 0, 10);
    InputEntity* stroke = contexts.input().CreateEntity();
    stroke->AddECSStrokeInput({.OwnerId = 1, .SwipeNormalizedSpeed = 0.5f, .SwipeLength = 1.0f, .SwipeSpeed = 1.0f});
    GameEntity* collision = contexts.game().CreateEntity();
    collision->AddECSStrokeCollision({.PlayerId = 1, .SwipeNormalizedSpeed = 0.5f});
    systems.Execute();

    const TimeoutEntity* request = contexts.timeout().GetGroup(TimeoutMatcher::ECSBallMachineRequest).SingleEntity();
    const float bounce = ball.eCSFlightState().Trajectory().TimeTillNthBounce(1);
    EXPECT_EQ(request->eCSFixedTimer().Ticks, static_cast<int32_t>(bounce / 0.05f) + 3 + 15);
}

TEST_F(MachineTest, LearnerReturnsToTheStartForUnreachableBalls) {
    AddCommand(0, INT32_MAX).AddECSBallMachineVelocity({0, 3, -30});
    CreateBallMachineRequest(contexts.timeout(), 0, 1);
    Tick();
    ball.AddECSBallScore({});
    GameEntity& learner = *contexts.game().CreateEntity();
    learner.setECSLocalPlayer(true);
    learner.AddECSBallReception({3, 0, -1});
    contexts.input().CreateEntity()->AddECSReceiveBallInput({});
    contexts.game().CreateEntity()->AddECSPracticeScoreTarget(3);
    systems.Execute();
    EXPECT_EQ(learner.eCSBallReception().Position, PracticeStart);
}
