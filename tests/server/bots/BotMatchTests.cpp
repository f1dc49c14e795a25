#include "tests/server/BotMatch.h"

#include <gtest/gtest.h>

#include "ecs/generated/components/movement.h"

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
    EXPECT_LE(end.health.MaxTicksUnhealth, 1) << "a timer must always be running";
    EXPECT_FALSE(end.inputs.empty());
    std::printf("%d : %d, %zu inputs, %d states\n", a, b, end.inputs.size(), match.session.states);
}

TEST(BotMatch, MirrorStringCountersStrokes) {
    Server::BotSide side;
    side.cards.push_back({"string-mirror", 0});
    Server::BotMatch match(42, side);
    const auto& countering = match.world->Contexts().game().GetGroup(GameMatcher::ECSScoreBuff);
    while (!match.session.end && countering.Empty()) match.Step();
    EXPECT_FALSE(countering.Empty());
}

}  // namespace
