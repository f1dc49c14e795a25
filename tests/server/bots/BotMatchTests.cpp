#include "tests/server/BotMatch.h"

#include <gtest/gtest.h>

using namespace Gameplay;

namespace {

TEST(BotMatch, IsPlayedToItsEnd) {
    Server::BotMatch match(42);
    const auto thrown = match.engine.onException.Add([](const std::string& text) { ADD_FAILURE() << text; });
    ASSERT_TRUE(match.Play(40000));
    const auto& end = *match.session.end;
    const int a = end.scores.at(Team::A), b = end.scores.at(Team::B);
    EXPECT_GE(std::max(a, b), 7);
    EXPECT_EQ(match.session.starts, 1);
    EXPECT_LE(end.health.MaxTicksUnhealth, 1) << "something must always count down";
    EXPECT_FALSE(end.inputs.empty());
    std::printf("%d : %d, %zu inputs, %d states\n", a, b, end.inputs.size(), match.session.states);
}

}  // namespace
