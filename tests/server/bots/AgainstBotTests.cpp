#include <gtest/gtest.h>

#include <random>

#include "gameplay/rules/rally/MatchCommentary.h"
#include "match/replay/ReplayMatchData.h"
#include "model/bots/BotManager.h"
#include "model/bots/BotsConfig.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"
#include "server/bots/ECSBotPreInputSystems.h"
#include "tests/match/SwipedMatch.h"

using namespace Gameplay;

namespace {

constexpr double MostSeconds = 3600.0;

// Records a text that describes the match: serves, faults, points and the result.
struct Calls {
    explicit Calls(const Server::GameMatch& match) {
        match.GameLoop()->FixedSystems().Add<MatchCommentary>(
            match.Contexts().gameState(), [this](int32_t, const std::string& words) { heard += words + "\n"; });
    }
    std::string heard;
};

constexpr int32_t Seed = 116;

class AgainstBot : public testing::Test {
protected:
    Machine Bot(BotSkillLevel skill) {
        Metagame::BotsConfig bots;
        bots.UpdateConfig(
            Platform::LoadDataAsset<boost::json::value>(Platform::AssetsFolder() / "metagame/Bots.json").as_object());
        return {std::make_shared<Metagame::BotProfile>(Metagame::BotProfile::FromSpec(
                    PlayerMatchmakingProfile::BOT_ID, bots.GetBotSpec(BotSkillText(skill)))),
                [this](MatchBelongings& belongings, Contexts& contexts, RowSystems& rows) {
                    AddBotSystems({contexts, belongings.assets->Config, belongings.remoteConfig, random}, rows);
                }};
    }
    // Replays the match from the data that a replay file contains. Returns the text that describes the replay.
    std::string PlayAgain(const Metagame::ServerMatchData& match, std::vector<ReplayInput> inputs) {
        const BasicMatchInfo kept = Metagame::CreateBasicMatchData(match);
        const auto again = Metagame::CreateServerMatchData(Metagame::CreateMatchmakingData(kept, club.items),
                                                           kept.GameIds(), kept.seed, 0, "");
        RecordingSession session;
        session.keepsStates = false;
        Server::GameMatch replay =
            MatchManager(club.services).CreateReplayServerMatch({}, again, std::move(inputs), session);
        const Calls calls(replay);
        replay.Start();
        for (const double end = club.clock->Now() + MostSeconds;
             session.replayEnds.empty() && club.clock->Now() < end;) {
            club.clock->Advance(club.engine.time.fixedDeltaTime);
            club.engine.RunFrame();
        }
        replay.Destroy();
        club.engine.RunFrame();
        return calls.heard;
    }

    std::mt19937 draws{Seed};
    Platform::UniformRandom random{draws};
    Club club;
};

// A replay file doesn't record how a bot moves after its stroke, so the replay must calculate exactly the same
// movements. Otherwise, some replays would end with a different result.
TEST_F(AgainstBot, ReplayShowsTheMatchThatWasPlayed) {
    SwipedMatch match(club, Seed, {}, Bot(BotSkillLevel::Easy));
    const Calls calls(match.Server());
    ASSERT_TRUE(match.Play(MostSeconds));
    EXPECT_EQ(PlayAgain(match.Data(), match.session.ends[0].inputs), calls.heard);
}

// Hard bots must be able to hit very easy balls back over the net.
TEST_F(AgainstBot, SoftStrokesDoNotBeatAHardBot) {
    const SwipingPerson soft{.skill = {.fastestSwipe = 0.45f, .slowestSwipe = 0.6f, .aim = Aim::Middle}};
    SwipedMatch match(club, Seed, soft, Bot(BotSkillLevel::Hard));
    ASSERT_TRUE(match.Play(MostSeconds));
    const auto& scores = match.session.ends[0].scores;
    EXPECT_LT(scores.at(Team::A), scores.at(Team::B));
}

}  // namespace
