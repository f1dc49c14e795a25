#include "tests/match/SwipedMatch.h"

#include <gtest/gtest.h>

#include "ecs/generated/components/rules.h"

using namespace Gameplay;

namespace {

std::pair<int32_t, int32_t> ScoreOf(Contexts& world) {
    const ECSScoreComponent& score = world.gameState()
                                         .GetGroup(GameStateMatcher::AllOf(GameStateMatcher::ECSScore))
                                         .SingleEntity()
                                         ->eCSScore();
    return {score.ScoreTeamA, score.ScoreTeamB};
}

TEST(SwipedMatch, IsPlayedToItsEndByTwoPhones) {
    Club club;
    SwipedMatch match(club, 1);
    ASSERT_TRUE(match.Play(1200));
    for (int i = 0; i < 10; ++i) match.RunFrame();
    const auto score = ScoreOf(match.ServerWorld());
    EXPECT_GE(std::max(score.first, score.second), 7);
    EXPECT_EQ(ScoreOf(match.ClientWorld(1)), score);
    EXPECT_EQ(ScoreOf(match.ClientWorld(2)), score);
}

}  // namespace
