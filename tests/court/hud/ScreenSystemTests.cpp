#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "court/hud/messages/ECSGameplayMessageSystem.h"
#include "court/hud/messages/ECSServeCountdownVisualSystem.h"
#include "court/hud/messages/ECSStrokeTypeIndicatorSystem.h"
#include "court/hud/messages/IUIRefereeMessageView.h"
#include "court/hud/messages/RefereeCallSystems.h"
#include "court/hud/scores/ECSGameplayScoresSystem.h"
#include "court/presentation/surroundings/ICountdownTimer.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/hud.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/simulation/court/GameplayAssetsManager.h"
#include "tests/court/hud/RecordedScreen.h"
#include "tests/gameplay/Rules.h"
#include "tests/gameplay/simulation/FlightFixture.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace Gameplay {

namespace {

// Tests the screen of player 2 (team B), who plays against player 1.
class ScreenSystemTest : public testing::Test {
protected:
    ScreenSystemTest() {
        server.setECSGameState(true);
        server.AddECSRules(&rules);
        server.AddECSScore({});
        shown.setECSLocalGameState(true);
        AddPlayer(opponent, 1, Team::A);
        AddPlayer(viewer, 2, Team::B);
        viewer.setECSCameraAnchor(true);
        viewer.setECSLocalPlayer(true);
        GameEntity* told = contexts.game().CreateEntity();
        told->AddECSGameplayMessageVisual(&screen);
        told->AddECSGameplayScoresVisual(&screen);
        contexts.game().CreateEntity()->AddECSScoreVisual(nullptr);  // an arena without a scoreboard
    }
    static void AddPlayer(GameEntity& player, int32_t id, Team team) {
        player.AddECSPlayer({.Id = id});
        player.AddECSName("");
        player.AddECSTeam(team);
    }
    void SetScore(int32_t teamA, int32_t teamB) {
        server.eCSScore().ScoreTeamA = teamA;
        server.eCSScore().ScoreTeamB = teamB;
    }

    ECSTennisContexts contexts{1.0f, 1};
    const TennisCourtPropertiesAsset court = GameplayAssetsManager().CreateSinglesCourtProperties();
    ECSRules rules = OneServes(court, 7);
    RecordedScreen screen;
    GameStateEntity &server = *contexts.gameState().CreateEntity(), &shown = *contexts.gameState().CreateEntity();
    GameEntity &opponent = *contexts.game().CreateEntity(), &viewer = *contexts.game().CreateEntity();
};

TEST_F(ScreenSystemTest, ScoreIsShownFromTheViewersSide) {
    ECSGameplayScoresSystem system(contexts.game(), contexts.gameState());
    SetScore(3, 5);
    server.setECSUpdateScore(true);
    system.Execute();
    system.Execute();
    EXPECT_THAT(screen.Take(), ElementsAre("5:3")) << "each change is shown only once";

    shown.AddECSStartRally(2);
    system.Execute();
    EXPECT_THAT(screen.Take(), ElementsAre("I serve", "5:3"));
    shown.RemoveECSStartRally();

    shown.AddECSPoint(Team::A);
    system.Execute();
    EXPECT_THAT(screen.Take(), IsEmpty())
        << "a point is shown only in the intermission, because it may still be under review";
    shown.setECSIntermission(true);
    system.Execute();
    shown.eCSPoint().ScoringTeam = Team::B;
    system.Execute();
    EXPECT_THAT(screen.Take(), ElementsAre("they 5:3", "I 5:3"));

    SetScore(3, 7);
    system.Execute();
    EXPECT_THAT(screen.Take(), IsEmpty()) << "the last point is shown by the match end screen instead";
    shown.AddECSEndGame({.Winner = Team::B});
    system.Execute();
    EXPECT_THAT(screen.Take(), ElementsAre("no change"));
    SetScore(3, 5);
    system.Execute();
    EXPECT_THAT(screen.Take(), ElementsAre("no change")) << "a forfeit ends the match without a last point";
}

TEST_F(ScreenSystemTest, DeuceAndMatchPointAreAnnounced) {
    ECSGameplayMessageSystem system(contexts.game(), contexts.gameState());
    const std::tuple<int32_t, int32_t, std::vector<std::string>> cases[] = {
        {5, 5, {}}, {6, 6, {"deuce"}}, {7, 7, {"deuce"}}, {5, 6, {"mine"}}, {6, 5, {"theirs"}}, {6, 7, {"mine"}},
    };
    for (const auto& [teamA, teamB, expected] : cases) {
        SetScore(teamA, teamB);
        shown.AddECSStartRally(1);
        system.Execute();
        system.Execute();
        EXPECT_EQ(screen.Take(), expected) << teamA << ":" << teamB << ", announced once per rally";
        shown.RemoveECSStartRally();
        system.Execute();
    }
}

TEST_F(ScreenSystemTest, SecondServesAreAnnounced) {
    ECSGameplayMessageSystem system(contexts.game(), contexts.gameState());
    shown.AddECSRetryServe({});
    viewer.AddECSServer(0);
    system.Execute();
    EXPECT_THAT(screen.Take(), IsEmpty()) << "a let";
    viewer.eCSServer().TimesTried = 1;
    system.Execute();
    EXPECT_THAT(screen.Take(), ElementsAre("my 2nd"));
}

struct RecordedUmpire final : Platform::Tracked, IUIRefereeMessageView {
    std::string call;
    void PlayInAnimation() override { call += "in "; }
    void PlayOutAnimation() override { call += "out "; }
    void PlayMissAnimation() override { call += "miss "; }
    void PlayFaultAnimation() override { call += "fault "; }
    void PlayNetAnimation() override { call += "net "; }
    void PlayLetAnimation() override { call += "let "; }
};

// The umpire must call "out", "net" or "fault" at the moment when players see the ball bounce.
TEST_F(ScreenSystemTest, BadBallsAreCalledWhenTheyBounce) {
    RecordedUmpire umpire;
    contexts.game().CreateEntity()->AddECSRefereeMessageViewVisual(&umpire);
    GameEntity& ball = *contexts.game().CreateEntity();
    const ECSFlightStateComponent flight = Drive({0, 1, -10}, {0, 0, 8}, 1.0f);
    ball.AddECSBall({.RadiusInFlight = flight.RadiusInFlight});
    ball.AddECSOwner(1);
    ball.AddECSFlightState(flight.InitialPosition, flight.InitialVelocity, flight.Restitution, flight.Constants,
                           flight.RadiusInFlight, flight.NetHeight, flight.NetMeshBounds, flight.StrokeType,
                           flight.BallParameters, flight.CollisionParameters);
    ball.eCSFlightState().GenerateTrajectory();
    ball.AddECSWarpedParametricTime({});
    ECSRefereeMessageSystem system(contexts.game(), contexts.gameState());
    // Runs a step in which the displayed ball moves between two moments of its flight. Both are in seconds after the
    // first bounce. Returns the umpire's call.
    const auto see = [&](float from, float to) {
        const float bounce = ball.eCSFlightState().Trajectory().TimeTillNthBounce(1);
        ball.eCSWarpedParametricTime().LastFrameParametricTime = bounce + from;
        ball.eCSWarpedParametricTime().ParametricTime = bounce + to;
        system.Execute();
        return std::exchange(umpire.call, {});
    };
    EXPECT_EQ(see(-0.1f, 0), "");
    EXPECT_EQ(see(0, 0.1f), "out ");
    EXPECT_EQ(see(0.1f, 0.2f), "");
    const auto fly = [&ball](float seconds) {
        ECSFlightStateComponent& now = ball.eCSFlightState();
        now = Drive({0, 1, -10}, {0, 0, 8}, seconds);
        now.NetMeshBounds.height = 1.07f;  // the net's height at the posts
        now.GenerateTrajectory();
    };
    fly(0.4f);
    EXPECT_EQ(see(0, 0.1f), "net ");
    for (float seconds = 0.4f; !ball.eCSFlightState().CrossNet(); seconds += 0.001f) fly(seconds);
    EXPECT_TRUE(ball.eCSFlightState().IsLet());
    EXPECT_EQ(see(0, 0.1f), "out ") << "a let only counts for a serve";
    opponent.AddECSServer(0);
    EXPECT_EQ(see(0, 0.1f), "fault ");
    ball.setECSCloseToLine(true);
    EXPECT_EQ(see(0, 0.1f), "") << "no call for a ball under review";
    ball.setECSCloseToLine(false);
    ball.setECSValidTrajectory(true);
    EXPECT_EQ(see(0, 0.1f), "");
}

struct RecordedCountdown final : Platform::Tracked, ICountdownTimer {
    int32_t countdown = 0;
    bool visible = false;
    int32_t Countdown() const override { return countdown; }
    void SetCountdown(int32_t value) override { countdown = value; }
    bool Visible() const override { return visible; }
    void SetVisible(bool value) override { visible = value; }
};

TEST_F(ScreenSystemTest, CountdownShowsTheLastSecondsToServe) {
    RecordedCountdown countdown;
    GameEntity* timer = contexts.game().CreateEntity();
    timer->AddECSCountdownTimer(&countdown, 0, false);
    timer->AddECSOwner(2);
    ECSServeCountdownVisualSystem system(contexts.game(), contexts.gameState());
    server.AddECSServe({.ServerId = 2, .TicksDuration = 300});
    server.AddECSFixedTimer(0);
    const std::tuple<int32_t, int32_t> cases[] = {{101, -1}, {100, 3}, {61, 2}, {40, 0}, {21, 0}, {20, -1}};
    for (const auto& [ticks, expected] : cases) {
        server.eCSFixedTimer().Ticks = ticks;
        system.Execute();
        EXPECT_EQ(countdown.visible ? countdown.countdown : -1, expected) << ticks;
    }
    server.eCSFixedTimer().Ticks = 60;
    server.eCSServe().ServerId = 1;
    system.Execute();
    EXPECT_FALSE(countdown.visible) << "no countdown for the opponent's serve";
}

TEST(StrokeLabelTest, StrokeIsLabelledByItsMostImportantFlag) {
    using System = ECSStrokeTypeIndicatorSystem;
    using enum StrokeType;
    EXPECT_EQ(System::GetStrokeRequest(Forehand | Volley), System::Request::Volley);
    EXPECT_EQ(System::GetStrokeRequest(Forehand | Smash), System::Request::Volley);
    EXPECT_EQ(System::GetStrokeRequest(Forehand | Service), System::Request::Serve);
    EXPECT_EQ(System::GetStrokeRequest(Backhand | Ground), System::Request::Backhand);
    EXPECT_EQ(System::GetStrokeRequest(None), System::Request::None);
}

}  // namespace

}  // namespace Gameplay
