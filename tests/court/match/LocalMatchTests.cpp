#include "tests/court/match/LocalMatchTest.h"

namespace Gameplay {
namespace {

// The player always wins the short match, because the bot's points don't count. The reward comes from the back-end.
TEST_F(LocalMatchTest, ShortMatchIsWonAndRewarded) {
    const auto lesson = manager.CreateOnboardShortLocalMatch(LocalMatchManager::GetShortMatchConfig());
    MatchResults results;
    lesson->Client().OnMatchEnded([&](const Server::MatchEndedMessage& message) { results = message.Result; });
    ASSERT_TRUE(Play(*lesson, [&] { return results.size() == 2; }));
    const auto& own = results.at("ana");
    EXPECT_GE(own.Score, 2);
    EXPECT_EQ(results.at(PlayerMatchmakingProfile::BOT_ID).Score, 0);
    EXPECT_EQ(own.Trophies, 47);
    EXPECT_EQ(own.SoftCurrency, 1120);
    EXPECT_THAT(finished, testing::ElementsAre("gameplay_startup_tutorial 2"));
}

// The scripted finger must not remain on the screen, because the device would then ignore the player's own touches.
TEST_F(LocalMatchTest, ScriptedFingerIsLiftedWhenTheMatchEnds) {
    auto lesson = manager.CreateOnboardShortLocalMatch(LocalMatchManager::GetShortMatchConfig());
    const auto& touches = Platform::Stage::Of(engine)->input.Touches();
    ASSERT_TRUE(
        Play(*lesson, [&] { return !touches.empty() && touches.front().phase == Platform::TouchPhase::Moved; }));
    lesson.reset();
    for (int i = 0; i < 3; ++i) Pass(1.0 / 60.0);
    EXPECT_TRUE(touches.empty());
}

}  // namespace
}  // namespace Gameplay
