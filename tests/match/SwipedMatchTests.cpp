#include "tests/match/SwipedMatch.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "ecs/generated/components/core.h"
#include "ecs/generated/components/flight.h"
#include "ecs/generated/components/input.h"
#include "ecs/generated/components/rules.h"
#include "gameplay/sync/state/StateComparison.h"

using namespace Gameplay;

namespace {

std::pair<int32_t, int32_t> ScoreOf(Contexts& world) {
    const ECSScoreComponent& score =
        world.gameState().GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSScore)).SingleEntity()->eCSScore();
    return {score.ScoreTeamA, score.ScoreTeamB};
}

TEST(SwipedMatch, TwoPhonesPlayAMatchToItsEnd) {
    Club club;
    SwipedMatch match(club, 1);
    ASSERT_TRUE(match.Play(1200));
    for (int i = 0; i < 10; ++i) match.RunFrame();
    const auto score = ScoreOf(match.ServerWorld());
    EXPECT_GE(std::max(score.first, score.second), 7);
    EXPECT_EQ(ScoreOf(match.ClientWorld(1)), score);
    EXPECT_EQ(ScoreOf(match.ClientWorld(2)), score);
}

struct Flight {
    Platform::Vector3 from, velocity;
    bool operator==(const Flight& other) const {
        return ApproximatelyVector(from, other.from) && ApproximatelyVector(velocity, other.velocity);
    }
};

// Adds the ball's current flight to the list, if it's a new one.
void Watch(Contexts& world, std::vector<Flight>& flights) {
    const GameEntity& ball = *world.game().GetGroup(GameMatcher::ECSBall).SingleEntity();
    if (!ball.hasECSFlightState() || ball.hasECSServing()) return;
    const Flight flight{ball.eCSFlightState().InitialPosition, ball.eCSFlightState().InitialVelocity};
    if (flights.empty() || !(flights.back() == flight)) flights.push_back(flight);
}

// Even on a slow network, players must never see a stroke that is cancelled or corrected later.
TEST(SwipedMatch, PlayersSeeOnlyStrokesOfTheServer) {
    Club club;
    SwipedMatch match(club, 2);
    match.delay = 0.2;
    std::vector<Flight> decided, seen[2];
    while (match.session.ends.empty() && club.clock->Now() < 1200.0) {
        match.RunFrame();
        Watch(match.ServerWorld(), decided);
        for (const int player : {1, 2}) Watch(match.ClientWorld(player), seen[player - 1]);
    }
    EXPECT_GT(decided.size(), 30u);
    for (const auto& flights : seen) EXPECT_TRUE(flights == decided);
}

// Sends an emoji between two rallies. When the next rally starts, the match server sends each player's whole state
// again, which must not repeat the emoji.
TEST(SwipedMatch, EmojiIsShownOnlyOnce) {
    Club club;
    SwipedMatch match(club, 3);
    const auto& points = match.ServerWorld().gameState().GetGroup(GameStateMatcher::ECSPoint);
    while (points.Empty() && club.clock->Now() < 200.0) match.RunFrame();
    ASSERT_FALSE(points.Empty());
    InputEntity* input = match.ClientWorld(1).input().CreateEntity();
    input->AddECSPreEmojiInput({.OwnerId = 1, .EmojiId = "wow_emoji"});
    input->setECSWaiting(true);

    Ecs::Collector<GameEntity> shown(match.ClientWorld(2).game().GetGroup(GameMatcher::ECSEmoji),
                                     Ecs::GroupEvent::Added);
    int32_t times = 0;
    for (const double end = club.clock->Now() + 8.0; club.clock->Now() < end; match.RunFrame()) {
        times += !shown.Empty();
        shown.Clear();
    }
    EXPECT_EQ(times, 1);
}

}  // namespace
