#include "court/presentation/ball/BallVisualController.h"
#include "court/presentation/characters/animation/LocomotionSystems.h"
#include "court/presentation/characters/animation/ReactionSystems.h"
#include "court/presentation/characters/animation/StepDirections.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "tests/court/presentation/characters/CharacterFixture.h"

using namespace Gameplay;
using Platform::Vector3;
namespace Parameter = AnimatorHash::Player;

namespace {

class ReactionTest : public CharacterFixture {
protected:
    GameEntity& AddBallFor(int playerId) {
        GameEntity& ball = *game.CreateEntity();
        ball.AddECSBallVisual(&Create<BallVisualController>("Ball"), {});
        ball.AddECSExpectedReceiver(playerId);
        return ball;
    }
};

TEST_F(ReactionTest, OnlyTheLoserLooksDisappointed) {
    GameEntity &winner = AddPlayer(1, {0, 0, -10}), &loser = AddPlayer(2, {0, 0, 10});
    GameStateEntity& state = *gameState.CreateEntity();
    state.setECSLocalGameState(true);
    ECSBummerVisualSystem system(game, gameState);
    state.AddECSPoint(Team::A);
    system.Execute();
    EXPECT_FALSE(Is(winner, Parameter::Bummer));
    EXPECT_TRUE(Is(loser, Parameter::Bummer));
    state.RemoveECSPoint();
    system.Execute();
    EXPECT_FALSE(Is(loser, Parameter::Bummer));
}

TEST_F(ReactionTest, PlayerTurnsAfterAPassingBall) {
    GameEntity& player = AddPlayer(1, {0, 0, 10});
    GameEntity& ball = AddBallFor(1);
    ECSFlyByVisualSystem system(game);
    const auto reacts = [&](float ballZ) {
        ball.eCSBallVisual().SetPosition({2, 1, ballZ});
        system.Execute();
        return Is(player, Parameter::FlyBy);
    };
    EXPECT_FALSE(reacts(9.9f));
    player.setECSFlyBy(true);
    EXPECT_FALSE(reacts(-10.0f));
    EXPECT_FALSE(reacts(9.7f));
    EXPECT_TRUE(reacts(9.9f));
    EXPECT_TRUE(reacts(9.0f)) << "the reaction continues once it has started";
    player.setECSFlyBy(false);
    EXPECT_FALSE(reacts(9.9f));
}

TEST_F(ReactionTest, PlayerStopsBeforeGivingUpOnTheBall) {
    GameEntity& player = AddPlayer(1, {0, 0, -10});
    player.eCSCharacterVisual().Orientation = {0, 1};
    AddBallFor(1).eCSBallVisual().SetPosition({3, 1, -9});
    player.setECSGiveUp(true);
    player.AddECSMovement({.TargetPosition = {1, 0, 0}, .Speed = 1.0f});
    ECSGiveUpVisualSystem system(game);
    system.Execute();
    EXPECT_TRUE(Is(player, Parameter::Forehand));
    EXPECT_FALSE(Is(player, Parameter::GaveUp));
    EXPECT_TRUE(player.isECSLockedMovement());
    player.RemoveECSMovement();
    system.Execute();
    EXPECT_TRUE(Is(player, Parameter::GaveUp));
}

TEST_F(ReactionTest, NewServeEndsOldReactions) {
    GameEntity& player = AddPlayer(1, {0, 0, 10});
    GameEntity& ball = AddBallFor(1);
    ball.eCSBallVisual().SetPosition({2, 1, 10});
    player.setECSGiveUp(true);
    player.setECSFlyBy(true);
    ECSGiveUpVisualSystem givingUp(game);
    ECSFlyByVisualSystem flyingBy(game);
    const auto reacts = [&] {
        givingUp.Execute();
        flyingBy.Execute();
        return std::pair{Is(player, Parameter::GaveUp), Is(player, Parameter::FlyBy)};
    };
    EXPECT_EQ(reacts(), std::pair(true, true));
    ball.RemoveECSExpectedReceiver();
    player.setECSGiveUp(false);
    player.setECSFlyBy(false);
    EXPECT_EQ(reacts(), std::pair(false, false));
}

TEST_F(ReactionTest, StepsMatchTheMovement) {
    struct Case {
        const char* what;
        Vector3 way;
        bool runs, stepsAside;
        float looksAside;  // 0 if the player faces the net
    };
    const Case cases[] = {
        {"stands", {}, false, false, 0},
        {"runs forward", {0, 0, 4}, true, false, 0},
        {"a few steps aside", {0.8f, 0, 0}, false, true, 0},
        {"runs to the right", {4, 0, 0}, true, false, 1.6f},
        {"runs back", {0.1f, 0, -4}, true, false, 1.6f},
        {"a few steps back", {0, 0, -0.8f}, false, false, 0},
    };
    ECSLegsVisualAnimationSystem legs(config, game, gameState);
    ECSPlayerOrientationVisualSystem orientation(game, config);
    int id = 0;
    for (const Case& told : cases) {
        GameEntity& player = AddPlayer(++id, {0, 0, -10});
        if (told.way != Vector3{})
            player.AddECSMovement({.ParametricInitialPosition = {0, 0, -10},
                                   .TargetPosition = Vector3{0, 0, -10} + told.way,
                                   .Speed = 4.0f});
        legs.Execute();
        orientation.Execute();
        EXPECT_EQ(Is(player, Parameter::Running), told.runs) << told.what;
        EXPECT_EQ(Is(player, Parameter::SideStepping), told.stepsAside) << told.what;
        EXPECT_EQ(VisualOf(player).Animator().GetFloat(Parameter::LookDirection), told.looksAside) << told.what;
        player.Destroy();
    }
}

TEST_F(ReactionTest, PlayerStaysReadyUntilTheRallyEnds) {
    GameEntity& player = AddPlayer(1, {0, 0, -10});
    ECSLegsVisualAnimationSystem legs(config, game, gameState);
    const auto isReady = [&] {
        legs.Execute();
        return Is(player, Parameter::InGame);
    };
    EXPECT_TRUE(isReady()) << "practice modes have no game state";
    GameStateEntity& state = *gameState.CreateEntity();
    state.setECSLocalGameState(true);
    EXPECT_TRUE(isReady());
    state.setECSFault(true);
    EXPECT_FALSE(isReady());
}

TEST_F(ReactionTest, RunnerTurnsTheShortWay) {
    ECSPlayerOrientationVisualSystem orientation(game, config);
    for (const float side : {-1.0f, 1.0f}) {
        for (const bool runsBack : {true, false}) {
            const Vector3 net{0, 0, 1}, back = Vector3{side, 0, -1}.Normalized();
            const Vector3 from = runsBack ? net : back, way = runsBack ? back : net;
            GameEntity& player = AddPlayer(1, {0, 0, -14});
            player.eCSCharacterVisual().Orientation = {from.x, from.z};
            player.AddECSMovement({.ParametricInitialPosition = {0, 0, -14},
                                   .TargetPosition = Vector3{0, 0, -14} + way * 6.0f,
                                   .Speed = 4.0f});
            for (int frame = 0; frame < 60; ++frame) {
                orientation.Execute();
                EXPECT_GE(player.eCSCharacterVisual().Orientation.x * side, -1e-4f) << side << runsBack;
            }
            EXPECT_GT(Dot(VisualOf(player).Object().transform.Forward(), way), 0.99f);
            player.Destroy();
        }
    }
}

}  // namespace
