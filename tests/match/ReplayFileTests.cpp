#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>

#include "core/config/Defines.h"
#include "core/device/Preferences.h"
#include "ecs/generated/components/input.h"
#include "match/replay/ReplaySerializerUtil.h"
#include "platform/wire/NetworkReader.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/core/logging/HeardReports.h"
#include "tests/core/logging/LogListener.h"

using namespace Gameplay;
using ReplaySerializerUtil::Parse;
using ReplaySerializerUtil::Serialize;

namespace {

class ReplayFile : public testing::Test {
protected:
    ReplayFile() {
        replay.gameplayVersion = 1;
        replay.replayVersion = Marrowvale::Defines::replayVersion;
        replay.hash = "abc";
        replay.matchData.seed = -5;
        replay.matchData.poinsToWinMatch = 7;
        replay.matchData.matchId = "m1";
        replay.matchData.timeScale = 0.9f;
        replay.matchData.tourId = "tour1";
        replay.matchData.serveType = {Metagame::ServeType::FixedAlternatedServer, "bob"};
        for (const int16_t id : {1, 2}) {
            BasicGameplayProfileInfo& profile = replay.matchData.profiles.emplace_back();
            profile.id = id;
            profile.playerId = id == 1 ? "ann" : "bob";
            profile.team = static_cast<Team>(id);
            profile.name = "Çé";
            profile.trophies = 100000;
            profile.equippedItems = {{"racket", 3}, {"string", 0}};
            profile.attributes.Physics.Height = 1.8f;
            profile.attributes.Physics.LeftHanded = id == 2;
            profile.attributes.Physics.BallScoreAttributes.ScoreByBallDistanceCurveType = -1;
            profile.attributes.DeckDependent.MaxQuickCatchScoreOverride = 90;
            profile.attributes.StringSkills.Counters = {{8, 0.5f}};
            profile.attributes.StringSkills.LongCatch = Metagame::LongCatchAttributes({1.3f, 1.2f, 1.0f});
            profile.locale = "en";
        }
        const ECSStrokeInputComponent stroke{12, 1, 0, {1, 2, 3}, {}, 0.5f, {}, 0, 0};
        replay.inputs = {ReplayInput::Create(10, InputMessageType::ThrowInput, ECSThrowInputComponent{9, 1}),
                         ReplayInput::Create(12, InputMessageType::StrokeInput, stroke),
                         ReplayInput::Create(40, InputMessageType::NoStrokeInput, ECSNoStrokeInputComponent{39, 2}),
                         ReplayInput{}};
    }

    ReplayInfo replay;
    std::string logged;
    const LogListener listener{[this](const LogEvent& event) { logged += event.messageTemplate + event.exception; }};
};

TEST_F(ReplayFile, ReplayContainsTheWholeMatch) {
    const std::vector<uint8_t> file = Serialize(replay);
    const auto read = Parse(file, "abc");
    ASSERT_TRUE(read) << logged;
    EXPECT_EQ(Serialize(*read), file);
    EXPECT_EQ(read->inputs, replay.inputs);
    EXPECT_EQ(read->matchData.serveType, replay.matchData.serveType);
    const BasicGameplayProfileInfo& bob = read->matchData.profiles.at(1);
    EXPECT_EQ(bob.attributes.Physics, replay.matchData.profiles[1].attributes.Physics);
    EXPECT_EQ(bob.attributes.StringSkills.LongCatch.MaxSpeedBoosts(), (std::vector{1.3f, 1.2f, 1.0f}));
    EXPECT_EQ(bob.name, "Çé");
    EXPECT_EQ(read->matchData.GameIds(), (std::map<std::string, int16_t>{{"ann", 1}, {"bob", 2}}));

    // The positions of the first fields (replay version, gameplay version, hash and seed) must never change, because
    // other programs read them.
    EXPECT_THAT(std::vector(file.begin(), file.begin() + 16),
                testing::ElementsAre(2, 0, *Marrowvale::Defines::replayVersion, 1, 0, 0, 0, 4, 0, 'a', 'b', 'c', 0xFB,
                                     0xFF, 0xFF, 0xFF));

    replay.matchData.serveType = {};
    EXPECT_EQ(Serialize(replay).size(), file.size() - 5) << "a random first server is stored without a name";
}

TEST_F(ReplayFile, ReplayWithOtherVersionOrConfigurationIsRejected) {
    EXPECT_TRUE(Parse(Serialize(replay), std::nullopt));
    const Marrowvale::HeardReports reports;
    const std::string version = Marrowvale::Defines::replayVersion;
    EXPECT_FALSE(Parse(Serialize(replay), "other"));
    EXPECT_THAT(reports.texts, testing::ElementsAre("Config hash or replay version mismatch:\n Hash: other vs abc\n "
                                                    "Replay Version: " +
                                                    version + " vs " + version));
    replay.gameplayVersion = 2;
    EXPECT_TRUE(Parse(Serialize(replay), std::nullopt));
    replay.replayVersion = "0";
    EXPECT_FALSE(Parse(Serialize(replay), std::nullopt));
}

TEST_F(ReplayFile, ReplayStoresItsStepTimesOnTheDevice) {
    const TemporaryFolder folder;
    const std::string path = folder / "preferences";
    Marrowvale::Preferences preferences(path, "key");
    replay.gameplayRemoteConfig = {.MaxTTL = 3.0f, .FixedDeltaTime = 0.04f};
    ASSERT_TRUE(Parse(Serialize(replay), std::nullopt, &preferences));
    EXPECT_EQ(GameRemoteConfig::Stored(Marrowvale::Preferences(path, "key")), replay.gameplayRemoteConfig);
}

TEST_F(ReplayFile, InvalidReplayIsRejected) {
    const std::vector<uint8_t> file = Serialize(replay);
    for (size_t length = 0; length < file.size(); ++length) {
        ASSERT_FALSE(Parse({file.data(), length}, std::nullopt)) << "cut after " << length << " bytes";
    }
    std::vector<uint8_t> longer = file;
    longer.push_back(1);
    EXPECT_TRUE(Parse(longer, std::nullopt));

    const TemporaryFolder folder;
    Marrowvale::Preferences preferences(folder / "preferences", "key");
    ReplayInfo stopped = replay;
    stopped.gameplayRemoteConfig.FixedDeltaTime = 0.0f;
    EXPECT_FALSE(Parse(Serialize(stopped), std::nullopt, &preferences));
    ReplayInfo endless = replay;
    endless.gameplayRemoteConfig.MaxTTL = std::nanf("");
    EXPECT_FALSE(Parse(Serialize(endless), std::nullopt, &preferences));
    EXPECT_EQ(GameRemoteConfig::Stored(preferences), GameRemoteConfig());

    ReplayInfo frozen = replay;
    frozen.matchData.timeScale = 0.0f;
    EXPECT_FALSE(Parse(Serialize(frozen), std::nullopt));
    ReplayInfo giant = replay;
    giant.matchData.profiles[0].attributes.Physics.Height = std::numeric_limits<float>::infinity();
    EXPECT_FALSE(Parse(Serialize(giant), std::nullopt));

    ReplayInfo missed = replay;
    missed.inputs[1].data.reset();
    EXPECT_FALSE(Parse(Serialize(missed), std::nullopt));

    ReplayInfo idle = replay;
    // A player may forfeit after more than an hour without input, so late ticks must be accepted.
    idle.inputs[3].tick = 100000;
    EXPECT_TRUE(Parse(Serialize(idle), std::nullopt));
    // Reject ticks that are negative, or so late that simulating the match up to them would take too long.
    for (const int32_t tick : {-1, 0x7F000000}) {
        ReplayInfo far = replay;
        far.inputs[2].tick = tick;
        EXPECT_FALSE(Parse(Serialize(far), std::nullopt)) << tick;
    }

    replay.matchData.profiles[0].equippedItems.resize(40000);
    EXPECT_THROW(Serialize(replay), Platform::WireError);
}

}  // namespace
