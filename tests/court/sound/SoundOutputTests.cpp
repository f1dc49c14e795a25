#include "core/bundles/AssetFolder.h"
#include "court/presentation/surroundings/CollisionSurfaceType.h"
#include "court/sound/AudioCollectionManager.h"
#include "court/sound/menu/AudioEngineManager.h"
#include "court/sound/output/ECSSoundOutputSystem.h"
#include "court/sound/requests/SoundRequestSystems.h"
#include "ecs/generated/components/core.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/rules.h"
#include "tests/core/logging/LogListener.h"
#include "tests/court/presentation/CourtFixture.h"

using namespace Gameplay;
using namespace Audio;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Records the names of the sounds that are played.
class HeardTest : public CourtFixture {
protected:
    std::vector<std::string> TakeHeard() {
        stage.audio.StopSounds();
        return std::exchange(heard, {});
    }

    std::vector<std::string> heard;
    const LogListener listener{LogLevel::Verbose, [this](const LogEvent& event) {
                                   if (const LogValue* sound = event.Find("Sound")) heard.push_back(sound->Render(""));
                               }};
};

class SoundOutputTest : public HeardTest {
protected:
    std::vector<std::string> Output() {
        output.Execute();
        for (GameEntity* request : contexts.game().GetGroup(GameMatcher::ECSSoundRequest)) request->Destroy();
        return TakeHeard();
    }
    std::vector<std::string> OutputStroke(StrokeType stroke, bool isReal) {
        RequestSound(contexts.game(), AudioEventType::Stroke)
            .AddECSIntBoolParameter(static_cast<int32_t>(stroke), isReal);
        return Output();
    }
    std::vector<std::string> OutputValue(AudioEventType type, int32_t value) {
        RequestSound(contexts.game(), type).AddECSSingleIntParameter(value);
        return Output();
    }

    AssetBundleWrapper bundle{std::make_shared<Marrowvale::AssetFolder>("assets/sounds")};
    AudioCollectionManager collections{bundle};
    const std::unique_ptr<GameplayAudioCollection> gameplay = collections.CreateGameplayAudioCollection();
    const std::unique_ptr<GameplayVOAudioCollection> voices = collections.CreateGameplayVOAudioCollection();
    const std::unique_ptr<ArenaAmbienceAudioCollection> ambience =
        collections.CreateArenaAmbienceAudioCollection(ArenaSize::Medium);
    const std::unique_ptr<AudienceDialogueEventCollection> crowd = collections.CreateCrowdDialogueEventCollection();
    const std::unique_ptr<SoundStateObjectsCollection> states = collections.CreateSoundStateObjectsCollection();
    ECSSoundOutputSystem output{
        contexts, gameplay->GetPlayer(engine), voices->GetPlayer(engine), ambience->GetPlayer(engine), *crowd, *states};
};

TEST_F(SoundOutputTest, EachRequestPlaysItsSound) {
    EXPECT_THAT(OutputStroke(StrokeType::SuperStrong, true), ElementsAre("StrokeHitStrong"));
    EXPECT_THAT(OutputStroke(StrokeType::Weak | StrokeType::Forehand, true), ElementsAre("StrokeHitWeak"));
    EXPECT_THAT(OutputStroke(StrokeType::Medium, false), ElementsAre("Stroke"));
    EXPECT_THAT(OutputValue(AudioEventType::BullsEyeScore, static_cast<int32_t>(HitTargetType::TargetA)),
                ElementsAre("Upgrade"));
    EXPECT_THAT(OutputValue(AudioEventType::DialogEvent, static_cast<int32_t>(GameState::Fault)),
                ElementsAre("CallFault"));
    EXPECT_THAT(OutputValue(AudioEventType::DialogEvent, static_cast<int32_t>(GameState::StartRally)), IsEmpty());
}

TEST_F(SoundOutputTest, CrowdGaspsAfterLongRallies) {
    EXPECT_THAT(OutputValue(AudioEventType::StrokeCounterOneShotRTCP, 2), IsEmpty());
    EXPECT_THAT(OutputValue(AudioEventType::StrokeCounterOneShotRTCP, 12), ElementsAre("CrowdGasp"));
    for (const TimeoutEntity* timer : contexts.timeout().GetGroup(TimeoutMatcher::ECSCrowdSoundsTimer)) {
        EXPECT_EQ(timer->eCSFixedTimer().Ticks, 30);
    }
}

TEST_F(SoundOutputTest, SecondHalfOfScoreFollowsAfterASecond) {
    Platform::SceneObject& umpire = engine.scenes.Create("Umpire");
    const auto wait = [this] {
        for (int i = 0; i < 7; ++i) Frame(0.1f);
    };
    voices->GetPlayer(engine).PlayUmpireScoreSequence(&umpire, 2, 2);
    EXPECT_THAT(TakeHeard(), ElementsAre("Score2"));
    wait();
    EXPECT_THAT(TakeHeard(), IsEmpty());
    wait();
    EXPECT_THAT(TakeHeard(), ElementsAre("ScoreAll"));
    voices->GetPlayer(engine).PlayUmpireScoreSequence(&umpire, 2, 1);
    EXPECT_THAT(TakeHeard(), ElementsAre("Score2"));
    umpire.DestroyNow();
    wait();
    wait();
    EXPECT_THAT(TakeHeard(), IsEmpty()) << "no sound after the umpire is destroyed";
    voices->GetPlayer(engine).PlayHomeScoreboard(nullptr, 40);
    EXPECT_THAT(TakeHeard(), IsEmpty()) << "there is no recording for this score";
}

TEST_F(HeardTest, MusicContinuesBetweenSimilarScreens) {
    auto& player = Marrowvale::ServiceOf<MetagamePlayer>(engine);
    player.PlayMusic(MusicState::Shop);
    EXPECT_EQ(stage.audio.CurrentPlaylist(), Platform::AudioManager::NoPlaylist)
        << "music is off until the player enables it";
    AudioEngineManager::Instance(engine)->SetEnableMusic(true);
    player.PlayMusic(MusicState::Shop);
    EXPECT_EQ(stage.audio.CurrentPlaylist(), "MainMenu");
    // The shop and the events screen share a playlist, which must not restart when the player changes between them. To
    // detect that, play another playlist, which a restart would replace.
    stage.audio.StartPlaylist("Match");
    player.PlayMusic(MusicState::Events);
    EXPECT_EQ(stage.audio.CurrentPlaylist(), "Match");
    player.PlayMusic(MusicState::SearchingForOpponent);
    EXPECT_EQ(stage.audio.CurrentPlaylist(), "SearchingForOpponent");
}

TEST_F(HeardTest, UpgradeSoundEndsAfterNineSteps) {
    auto& player = Marrowvale::ServiceOf<MetagamePlayer>(engine);
    for (int i = 0; i < 11; ++i) {
        player.PlayUpgradeSequence();
        stage.audio.StopSounds();
    }
    EXPECT_EQ(std::ranges::count(heard, "Tick"), 9);
    EXPECT_EQ(std::ranges::count(heard, "Upgrade"), 2);
}

}  // namespace
