#include "tests/match/SwipedMatch.h"

#include <gtest/gtest.h>
#include <cstdio>

#include "gameplay/rules/rally/MatchCommentary.h"

using namespace Gameplay;

namespace {

TEST(SwipedMatch, IsPlayedToItsEnd) {
    Club club;
    SwipedMatch match(club, 1);
    EXPECT_TRUE(match.Play(1200));
}

}  // namespace
