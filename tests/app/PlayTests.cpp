#include "app/play/Play.h"

#include <gmock/gmock.h>

#include "core/config/BuildSettings.h"
#include "platform/data/DataError.h"
#include "tests/core/TemporaryFolder.h"

namespace App {
namespace {

// Plays a match or a replay as text, and returns the printed lines. Removes the time at the start of each line, because
// a replay starts two simulation steps later than its match.
std::vector<std::string> Lines(const PlaySettings& settings) {
    testing::internal::CaptureStdout();
    try {
        Play(settings);
    } catch (...) {
        std::puts(testing::internal::GetCapturedStdout().c_str());  // shows what was printed before the error
        throw;
    }
    std::istringstream output(testing::internal::GetCapturedStdout());
    std::vector<std::string> lines;
    constexpr size_t Time = sizeof("  0:00 ");
    for (std::string line; std::getline(output, line);) lines.push_back(line.substr(line[0] == ' ' ? Time : 0));
    return lines;
}

TEST(Play, ReplayPrintsTheSameTextAsItsMatch) {
    const TemporaryFolder device;
    setenv("TENNIS_DEVICE", device.path.c_str(), 1);  // otherwise, the test would use the developer's own preferences
    // Use settings like those in players' archives, which lack the ports and secrets of servers.
    const auto own = Marrowvale::BuildSettings::Current();
    auto players = own;
    players.replayUrl = "https://tennis.example.org/replay";
    players.matchServerPassword = players.linkedAccountsKey = std::nullopt;
    Marrowvale::BuildSettings::SetCurrent(players);
    PlaySettings settings;
    settings.seed = 5;
    settings.network = {.delay = 0.06, .jitter = 0.02, .loss = 0.02};
    settings.speed = 60.0;
    const std::vector<std::string> match = Lines(settings);
    ASSERT_GT(match.size(), 10u);
    EXPECT_THAT(match.front(), testing::HasSubstr("on a phone"));
    const std::string& last = match.back();
    settings.replay = last.substr(last.rfind(' ') + 1);
    const std::vector<std::string> replay = Lines(settings);
    const std::vector<std::string> told(match.begin() + 1, match.end() - 1);
    EXPECT_EQ(replay, told);
    Marrowvale::BuildSettings::SetCurrent(own);
    unsetenv("TENNIS_DEVICE");
}

TEST(PlaySettings, InvalidArgumentsAreRejected) {
    for (const std::vector<const char*>& arguments :
         {std::vector{"--sped", "3"}, {"--speed"}, {"--speed", "0"}, {"--loss", "5%"}, {"--delay", "nan"}}) {
        EXPECT_THROW(PlaySettings::FromArguments(Platform::Arguments(arguments)), Platform::DataError);
    }
    const std::vector words{"--bots", "--loss", "5", "--seed", "7"};
    const PlaySettings settings = PlaySettings::FromArguments(Platform::Arguments(words));
    EXPECT_TRUE(settings.isBotAgainstBot);
    EXPECT_EQ(settings.network.loss, 0.05);
    EXPECT_EQ(settings.seed, 7);
}

}  // namespace
}  // namespace App
