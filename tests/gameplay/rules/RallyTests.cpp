/*
 * Plays tennis matches in a simulated world and checks the commentary, scores, statistics and
 * timeouts that come out. The match tests run the world step by step, with scripts that strike or
 * report at chosen steps, and compare the commentary, whose lines begin with the tick. Other tests
 * build just the entities that a system needs and execute it directly, so that no other system
 * changes the result. Both kinds rely on exact tick counts, so a change to a pause or timeout
 * shows up here.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/movement.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/rules/matchend/MatchReportSystems.h"
#include "gameplay/rules/rally/ECSGameStateFlowSystems.h"
#include "gameplay/rules/rally/StrokeCounterSystems.h"
#include "gameplay/rules/score/ECSScoreUpdateSystem.h"
#include "gameplay/rules/timers/FlightTimeoutSystems.h"
#include "tests/gameplay/rules/RulesWorld.h"
#include "tests/gameplay/simulation/FlightFixture.h"

using namespace Gameplay;
using testing::ElementsAre;

namespace {

TEST(Match, IdlePlayersServeDoubleFaults) {
    RulesWorld world(3);
    world.Run(1130);
    // A serve that doesn't come is a fault after 240 ticks, and the second serve follows 40 later.
    // After a double fault the score comes 16 ticks after the point and the next serve 24 after
    // that. One point thus takes 560 ticks, from 1 to 561 and on to 1121.
    EXPECT_THAT(world.commentary,
                ElementsAre("1 Player 1 serves at 0:0", "241 Fault", "281 Second serve", "521 Point for team B",
                            "537 0:1", "561 Player 2 serves at 0:1", "801 Fault", "841 Second serve",
                            "1081 Point for team A", "1097 1:1", "1121 Player 2 serves at 1:1"));
    // The fifth serve is under way by now, after those at 1, 281, 561 and 841.
    EXPECT_EQ(world.gameState->eCSRallyCounter().Rally, 4);
    EXPECT_EQ(world.session.starts, 1);
    world.Run(5000);
    EXPECT_EQ(world.Health().MaxTicksUnhealthy, 0);
}

// A script for one serve and the rally that follows. Called in each step, with the number of steps since the serve
// began.
using Serve = std::function<void(RulesWorld& world, int step)>;

Serve Unreturned(int32_t playerId, Shot shot) {
    // Copies the player and the shot, because the script runs long after this function has
    // returned. The receiver reports ten steps after the stroke that the ball is out of reach.
    return [=](RulesWorld& world, int step) {
        if (step == 10) world.Strike(playerId, shot);
        if (step == 20) world.ReportOutOfReach();
    };
}

// Plays the scripts in turn, one for each serve. A second serve or a repeated one uses up a script
// of its own, so a point may need several.
void PlayMatch(RulesWorld& world, const std::vector<Serve>& serves) {
    size_t serve = 0;
    int step = 0;
    // The closure refers to variables of this function, so it may run only during the Run call
    // below.
    world.play = [&] {
        if (world.gameState->hasECSStartRally() || world.gameState->hasECSRetryServe()) {
            ++serve;
            step = 0;
        }
        // The count is 0 before the first serve, and once the scripts are used up the players stay
        // idle. The step is raised before the call, so a script sees 1 first.
        if (serve >= 1 && serve <= serves.size()) serves[serve - 1](world, ++step);
    };
    world.Run(1200);
    // Cuts off the tick and the space behind it: "241 Fault" becomes "Fault". A line without a
    // space stays whole, since npos + 1 is 0.
    for (std::string& words : world.commentary) words.erase(0, words.find(' ') + 1);
}

TEST(Match, MatchIsPlayedToTheEndAndReported) {
    const Shot good, out{1.5f, false}, overTheCord{0.935f, true}, intoTheNet{0.5f, false};
    RulesWorld world(3);
    PlayMatch(world, {
                         [=](RulesWorld& world, int step) {  // the receiver reaches the ball, but doesn't strike it
                             if (step == 10) world.Strike(1, good);
                             if (step == 20) world.ReportReception(15);
                         },
                         Unreturned(2, out),
                         Unreturned(2, overTheCord),
                         Unreturned(2, out),
                         [=](RulesWorld& world, int step) {
                             if (step == 10) world.Strike(2, good);
                             if (step == 20) world.ReportReception(15);
                             if (step == 26) world.Strike(1, intoTheNet);
                             if (step == 36) world.ReportOutOfReach();
                         },
                         [=](RulesWorld& world, int step) {  // the receiver's client reports nothing
                             if (step == 10) world.Strike(1, good);
                         },
                     });
    // The second point takes three scripts: a fault, a let, and another ball out of bounds. The
    // let repeats the second serve without taking back the fault, so the last one loses the point.
    EXPECT_THAT(world.commentary,
                ElementsAre("Player 1 serves at 0:0", "Point for team A", "1:0",  //
                            "Player 2 serves at 1:0", "Fault", "Second serve", "Let", "The serve is played again",
                            "Point for team A", "2:0",                            //
                            "Player 2 serves at 2:0", "Point for team B", "2:1",  //
                            "Player 1 serves at 2:1", "Point for team A", "3:1", "Game, team A wins"));

    ASSERT_EQ(world.session.ends.size(), 1u);
    const RecordingSession::MatchEnd& end = world.session.ends[0];
    EXPECT_EQ(end.scores, (std::map<Team, int32_t>{{Team::A, 3}, {Team::B, 1}}));
    // Counts the first and the last point, which player 1 won by serving. The one from the double
    // fault isn't included, and player 2 gets nothing for a point won by player 1's stroke into
    // the net.
    EXPECT_EQ(end.stats.at(1), (Server::IndividualMatchStats{.serverWinner = 2}));
    EXPECT_EQ(end.stats.at(2), Server::IndividualMatchStats{});
    EXPECT_EQ(end.items.at(2), "string2");
    EXPECT_THAT(end.forfeiterIds, ElementsAre());
    EXPECT_LE(end.health.MaxTicksUnhealth, 1);
}

TEST(Match, CloseCallsAreReviewedWithALongerPause) {
    RulesWorld world(3);
    world.play = [&] {
        // The last tick before an idle serve becomes a fault at 241, so the ball is marked as
        // close to the line just in time for that decision.
        if (world.gameState->eCSClock().Tick != 240) return;
        world.ball->AddECSFlightState({}, {}, {}, {}, 0, 0, {}, {}, {}, {});
        world.ball->AddECSOwner(1);
        world.ball->setECSCloseToLine(true);
    };
    world.Run(300);
    // The second serve comes 56 ticks after the fault instead of the usual 40.
    EXPECT_THAT(world.commentary,
                ElementsAre("1 Player 1 serves at 0:0", "241 Fault, under official review", "297 Second serve"));
}

TEST(Match, StringSkillsAreCountedInWonRallies) {
    RulesWorld world(3);
    const Serve withSkills = [](RulesWorld& world, int step) {
        if (step == 10) world.Strike(1, {1.5f, false});
        // The skills appear after the stroke that goes out, hence during the faulted serve and not
        // the one that wins the point.
        if (step != 15) return;
        world.players[0]->AddECSPowerBuff(1);
        world.players[1]->setECSLongCatchBoost(true);
    };
    PlayMatch(world, {withSkills, Unreturned(1, {})});
    const auto stats = [&](int32_t id) {
        return ECSMatchEndServerSystem::GetMatchStats(id, world.contexts.gameState());
    };
    EXPECT_EQ(stats(1), (Server::IndividualMatchStats{.serverWinner = 1, .powerBuffWonRally = 1}))
        << "a skill from a lost rally counts in the next rally that is won";
    // Player 2 used a skill as well, but didn't win the rally, so nothing is counted.
    EXPECT_EQ(stats(2), Server::IndividualMatchStats{});
}

// A serving player who misses the ball may toss it again before the first toss has landed. This must not change the
// timeout of the first toss.
TEST(FlightTimeout, TimeoutOfMissedTossStaysUnchanged) {
    RulesWorld world(3);
    ECSFlightTimeoutUpdateSystem update(world.assets->Config, world.contexts.game(), world.contexts.input(),
                                        world.contexts.timeout());
    TimeoutEntity* followUp = world.contexts.timeout().CreateEntity();
    followUp->AddECSFlightTimeout({.BallId = world.ball->eCSBall().Id, .TicksDuration = 30});
    followUp->AddECSFixedTimer(20);
    followUp->setECSDecisive(true);
    // The timeout belongs to the toss with stroke tick 96, while the ball already carries the
    // contact of the next one, at 120.
    followUp->AddECSStrokeContact({.TicksFromInitialPosition = 16, .StrokeTick = 96});
    world.ball->AddECSStrokeContact({.TicksFromInitialPosition = 16, .StrokeTick = 120});
    InputEntity* report = world.contexts.input().CreateEntity();
    report->AddECSPreReceiveBallInput({.SimulationTick = 100, .OwnerId = 2});
    // The report is approved and comes from the receiver, yet the remaining 20 ticks and the
    // decisive mark must stay as they are.
    report->setECSApproved(true);
    update.Execute();
    EXPECT_EQ(followUp->eCSFixedTimer().Ticks, 20);
    EXPECT_TRUE(followUp->isECSDecisive());
}

TEST(FlightTimeout, TimeoutIsLimitedForEndlessFlights) {
    RulesWorld world(3);
    TimeoutEntity* window = world.contexts.timeout().CreateEntity();
    window->AddECSStrokeContact({.StrokeTick = 96});
    window->AddECSFlightState({}, {}, {}, {}, 0, 0, {}, {}, {}, {});
    // Replaces the empty state added above with a flight straight up, whose duration is then cut
    // to 300 ticks.
    window->eCSFlightState() = StraightUp();
    const ECSStrokeTimeoutSystem follow(world.contexts.game(), world.contexts.timeout());
    EXPECT_EQ(follow.GetFlightTimeoutDuration(*window), 300);
}

TEST(StrokeCounters, StrokeCountOfPreviousRallyIsKept) {
    Contexts world;
    ECSStrokeCounterSystems systems(world);
    GameEntity* counter = world.game().CreateEntity();
    counter->AddECSRallyStrokeCounter(0);
    GameEntity* ball = world.game().CreateEntity();
    GameStateEntity* gameState = world.gameState().CreateEntity();
    gameState->setECSGameState(true);
    GameStateEntity* local = world.gameState().CreateEntity();
    local->setECSLocalGameState(true);
    const auto strike = [&] {
        // The stroke is there for one execution only and then removed, so that the next call can
        // add it again.
        ball->AddECSStrokeCollision({.PlayerId = 1});
        systems.Execute();
        ball->RemoveECSStrokeCollision();
    };
    strike();
    gameState->AddECSRetryServe({.TimesTried = 1});
    systems.Execute();
    // A repeated serve sets the count back to 0 without storing it as a previous rally.
    EXPECT_EQ(counter->eCSRallyStrokeCounter().Count, 0);
    EXPECT_FALSE(counter->hasECSPreviousRallyStrokeCounter());
    // The retry component is still present, but these two strokes are counted, so it is its
    // arrival that resets the count and not its presence.
    strike();
    strike();
    gameState->AddECSPoint(Team::A);
    gameState->setECSIntermission(true);
    // The point and this stroke are handled in the same execution: the 2 strokes are stored first,
    // then the new one is counted from 0.
    strike();
    EXPECT_EQ(counter->eCSPreviousRallyStrokeCounter().Count, 2);
    EXPECT_EQ(counter->eCSRallyStrokeCounter().Count, 1) << "a stroke in the same step belongs to the next rally";
    local->AddECSPoint(Team::A);
    local->setECSIntermission(true);
    systems.Execute();
    EXPECT_EQ(counter->eCSPreviousRallyStrokeCounter().Count, 2)
        << "the local game state must not end the rally a second time";

    // A new intermission without a point stands for a fault. The count falls from 1 to 0, but the
    // stored 2 remains.
    gameState->setECSIntermission(false);
    gameState->RemoveECSPoint();
    gameState->setECSIntermission(true);
    systems.Execute();
    EXPECT_EQ(counter->eCSRallyStrokeCounter().Count, 0);
    EXPECT_EQ(counter->eCSPreviousRallyStrokeCounter().Count, 2) << "a fault doesn't end a rally";
}

TEST(Match, BeginnersCanBeSparedFaultsAndLostPoints) {
    RulesWorld patient(3);
    patient.players[0]->setECSRetryServeIndefinetely(true);
    patient.Run(900);
    EXPECT_EQ(patient.players[0]->eCSServer().TimesTried, 0);
    // Each fault leads to another second serve 280 ticks after the last: 281, 561 and 841. Without
    // the mark the second fault, at 521, would have lost the point.
    EXPECT_EQ(patient.commentary.back(), "841 Second serve") << "faults cost the player no points";

    RulesWorld kind(3);
    // The mark is on player 2, whose team gains the point when player 1 serves a double fault.
    kind.players[1]->setECSScoreIncreaseSkip(true);
    kind.Run(540);
    // The point is still announced, but 16 ticks later the score is unchanged.
    EXPECT_THAT(kind.commentary, testing::IsSupersetOf({"521 Point for team B", "537 0:0"}));
    EXPECT_FALSE(kind.gameState->isECSScoreIncreaseSkip());
}

TEST(Score, ScoreIsCountedWithAdvantage) {
    // The first number belongs to the side that wins the point, and the limit is 7. At 6:7 the
    // opponent loses the advantage instead, which gives 6:6 and not 7:7.
    struct {
        int32_t a, b, wonA, wonB;
    } const cases[]{{0, 0, 1, 0}, {6, 5, 7, 5}, {6, 6, 7, 6}, {7, 6, 8, 6}, {6, 7, 6, 6}};
    // Copies each case, because the call changes both scores in place and the table is const.
    for (auto [a, b, wonA, wonB] : cases) {
        ECSScoreUpdateSystem::IncreasePlayerScore(a, b, 7);
        EXPECT_EQ(std::pair(a, b), std::pair(wonA, wonB));
    }
}

TEST(ServeSetup, ServeSetupPlacesPlayersAndResetsRally) {
    RulesWorld world(3);
    GameEntity& receiver = *world.players[1];
    // The receiver and the ball are given remains of an earlier rally, which the setup has to
    // remove.
    receiver.AddECSScoreBuff(5);
    receiver.setECSStroker(true);
    receiver.AddECSStrokeContact({.TicksFromInitialPosition = 1, .StrokeTick = 1, .StrokeType = StrokeType::Forehand});
    receiver.setECSLongCatchBoost(true);
    world.ball->AddECSOwner(2);
    world.ball->setECSInGame(true);
    // A spectator must receive the state too, although it doesn't take part in the rally.
    world.contexts.game().CreateEntity()->AddECSSpectator(7);

    std::vector<std::string> requests;
    const auto& pushes = world.contexts.remoteState().GetGroup(RemoteStateMatcher::ECSResyncRecipient);
    Feature flow;
    flow.Add<ECSGameStateFlowSystems>(world.assets->Config, world.contexts);
    flow.Execute();
    // Read straight after the single execution, while the requests still exist. Each becomes a
    // short text that names the recipient, the content and whether it carries a wipeout.
    for (const RemoteStateEntity* push : pushes) {
        requests.push_back(
            std::to_string(push->eCSResyncRecipient().RecipientId) +
            (push->hasECSResyncBall() ? " ball" : " player " + std::to_string(push->eCSResyncPlayer().Id)) +
            (push->isECSWipeout() ? " wipeout" : ""));
    }
    // Both players and the spectator get both players and the ball. Wipeouts go only to the
    // players, and only with the player states.
    EXPECT_THAT(requests, ElementsAre("1 player 1 wipeout", "1 player 2 wipeout", "1 ball", "2 player 1 wipeout",
                                      "2 player 2 wipeout", "2 ball", "7 player 1", "7 player 2", "7 ball"));

    const TennisCourtPropertiesAsset& court = world.assets->SinglesCourtProperties;
    EXPECT_EQ(world.players[0]->eCSServer().TimesTried, 0);
    EXPECT_EQ(world.players[0]->eCSPosition().Position,
              court.GetServePosition(CourtSide::DeuceCourt, HalfCourtSide::Negative));
    EXPECT_EQ(receiver.eCSPosition().Position,
              court.GetServeReceivePosition(CourtSide::DeuceCourt, HalfCourtSide::Positive));
    EXPECT_TRUE(receiver.isECSServiceReceiver());
    EXPECT_FALSE(receiver.hasECSScoreBuff() || receiver.isECSStroker() || receiver.hasECSStrokeContact() ||
                 receiver.isECSLongCatchBoost());
    EXPECT_FALSE(world.ball->hasECSOwner() || world.ball->isECSInGame());

    // SingleEntity is used because each player should have exactly one area of a kind.
    const auto rect = [&](const auto& entities) { return entities.SingleEntity()->eCSRect().Value; };
    GameStateContext& gameState = world.contexts.gameState();
    // The server's area is the service box for this point, whereas the receiver already has the
    // area used in a rally.
    EXPECT_EQ(rect(gameState.GetEntitiesWithECSInboundsArea(1)),
              court.GetServiceInboundsRect(CourtSide::DeuceCourt, HalfCourtSide::Negative));
    EXPECT_EQ(rect(gameState.GetEntitiesWithECSInboundsArea(2)), court.GetRallyInboundsRect(HalfCourtSide::Positive));
    EXPECT_EQ(rect(gameState.GetEntitiesWithECSWalkArea(2)),
              court.GetServiceReceiverWalkArea(CourtSide::DeuceCourt, HalfCourtSide::Positive));
}

TEST(FlightTimeout, ReceptionReportChangesTimeoutToStrokeWindow) {
    struct {
        const char* what;
        int contact, left;
    } const cases[]{{"ahead", 25, 30 - 40 + 25 + 16}, {"behind", -20, 0}};
    // Ahead: 30 of 40 ticks are left, so 10 have passed and the contact at 25 is 15 away. With 16
    // more for the stroke that makes 31. Behind: -10 - 20 + 16 is below zero and is raised to 0.
    for (const auto& [what, contact, left] : cases) {
        RulesWorld world(3);
        TimeoutEntity* flight = world.contexts.timeout().CreateEntity();
        flight->AddECSFlightTimeout({.TicksDuration = 40});
        flight->AddECSFixedTimer(30);
        ECSPlayerTimeoutSystems systems(world.assets->Config, world.contexts);
        world.ball->setECSInGame(true);
        world.ReportReception(contact);
        // If the receiver sends a second report in the same step, it must have no effect.
        world.ReportReception(contact + 5);
        // Puts the ball's contact back to that of the first report, in case the second one has
        // changed it.
        world.ball->eCSStrokeContact().TicksFromInitialPosition = contact;
        systems.Execute();
        // A second execution must not change the result, for instance by adding the 16 ticks
        // again.
        systems.Execute();
        EXPECT_EQ(flight->eCSFixedTimer().Ticks, left) << what;
        EXPECT_EQ(flight->eCSFlightTimeout().TicksDuration, left) << what;
        EXPECT_TRUE(flight->isECSStrokable());
        EXPECT_FALSE(flight->isECSDecisive());
    }
}

TEST(MatchEnd, MatchEndNamesForfeitingPlayer) {
    RulesWorld world(3);
    // Lets the match begin first, so that the player gives up during a running serve, at tick 11.
    world.Run(10);
    world.gameState->AddECSEndGame({.Winner = Team::A, .Forfeiters = {2}});
    world.Run(300);
    ASSERT_EQ(world.session.ends.size(), 1u);
    EXPECT_THAT(world.session.ends[0].forfeiterIds, ElementsAre(2));
    EXPECT_EQ(world.commentary.back(), "11 Player 2 gives up");

    RulesWorld replay(3);
    // In a replay the end goes to a separate list and no regular match end is reported.
    replay.gameState->setECSReplay(true);
    replay.gameState->AddECSEndGame({.Winner = Team::A, .Forfeiters = {2}});
    replay.Run(3);
    EXPECT_TRUE(replay.session.ends.empty());
    // The value is true for the team that gave up, not for the winner: player 2 belongs to team B.
    EXPECT_THAT(replay.session.replayEnds, ElementsAre(std::map<Team, bool>{{Team::A, false}, {Team::B, true}}));
}

}  // namespace
