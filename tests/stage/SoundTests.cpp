#include <SDL.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/bundles/AssetFolder.h"
#include "platform/data/DataAsset.h"
#include "platform/loop/Engine.h"
#include "stage/StageAssets.h"
#include "stage/sound/AudioManager.h"
#include "tests/core/logging/LogListener.h"

using namespace Platform;

namespace {

class SoundTest : public testing::Test {
protected:
    struct Loudness {
        double left = 0.0, right = 0.0;
    };
    Loudness Listen(double seconds) {
        std::vector<int16_t> frames(static_cast<size_t>(seconds * SoundData::Rate) * 2);
        audio.Mixer().Mix(frames.data(), static_cast<int>(frames.size() / 2));
        Loudness loudness;
        for (size_t i = 0; i < frames.size(); i += 2) {
            loudness.left += std::abs(frames[i]);
            loudness.right += std::abs(frames[i + 1]);
        }
        return loudness;
    }

    std::vector<std::string> logged;
    const LogListener listener{logged};
    Engine engine{std::make_unique<ManualClock>()};
    StageAssets assets{std::make_shared<Marrowvale::AssetFolder>("assets/sounds")};
    AudioManager audio{assets, false};
};

TEST_F(SoundTest, EverySoundAndPlaylistOfTheGameCanBePlayed) {
    const auto library = LoadDataAsset<SoundLibrary>("assets/sounds/Sounds.json");
    for (const SoundGroup& group : library.groups) {
        for (size_t i = 0; i < 2 * group.files.size(); ++i) audio.PlaySound(group.name);
        EXPECT_GT(Listen(0.2).left, 0.0) << group.name;
        audio.StopGroup(group.name);
    }
    for (const Playlist& playlist : library.playlists) {
        audio.StartPlaylist(playlist.name);
        Listen(1.0);
        EXPECT_GT(Listen(0.5).right, 0.0) << playlist.name;
    }
    EXPECT_THAT(logged, testing::IsEmpty());
}

TEST_F(SoundTest, SoundsDependOnTheDirectionAndDistanceOfTheirSource) {
    SceneObject& ear = engine.scenes.Create("ear");
    SceneObject& player = engine.scenes.Create("player");
    audio.listener = &ear;
    player.transform.localPosition = {20, 0, 0};
    audio.PlaySound("StrokeHitStrong", 1.0f, &player);
    const Loudness near = Listen(0.1);
    EXPECT_GT(near.right, near.left * 1.3);
    audio.StopSounds();
    player.transform.localPosition = {200, 0, 0};
    audio.PlaySound("StrokeHitStrong", 1.0f, &player);
    EXPECT_LT(Listen(0.1).right, near.right * 0.3);
}

TEST_F(SoundTest, SoundsAndMusicAreMutedSeparately) {
    audio.PlaySound("CrowdIdle");
    audio.MuteSounds();
    Listen(0.1);
    EXPECT_EQ(Listen(0.2).left, 0.0);
    audio.PlaySound("StrokeHitStrong");
    EXPECT_EQ(Listen(0.2).left, 0.0) << "a sound that starts while muted must be silent";
    audio.UnmuteSounds();
    EXPECT_GT(Listen(0.2).left, 0.0);  // the sound continued while it was muted
    audio.StopSounds();

    audio.StartPlaylist("MainMenu");
    Listen(1.0);
    EXPECT_GT(Listen(0.5).left, 0.0);
    audio.FadeAllPlaylistsTo(0.0f, 0.25f);
    Listen(0.3);
    EXPECT_EQ(Listen(0.5).left, 0.0);
    audio.FadeAllPlaylistsTo(1.0f, 0.25f);
    EXPECT_GT(Listen(0.5).left, 0.0);
    audio.StartPlaylist(AudioManager::NoPlaylist);
    Listen(1.0);
    EXPECT_EQ(Listen(0.5).left, 0.0);
}

TEST_F(SoundTest, MusicIsSilentDuringTheTuneAfterAMatch) {
    audio.StartPlaylist("Match");
    Listen(1.0);
    const double before = Listen(1.0).left;
    const SoundMixer::Voice tune = audio.PlaySound("Victory", 0.0f);
    Listen(SoundMixer::HushSeconds + 0.1f);
    EXPECT_EQ(Listen(1.0).left, 0.0);
    while (audio.IsPlaying(tune)) Listen(0.1);
    Listen(2.0);
    EXPECT_GT(Listen(1.0).left, before * 0.3);
    audio.MuteSounds();
    audio.PlaySound("Victory");
    Listen(1.0);
    EXPECT_GT(Listen(1.0).left, before * 0.3) << "a tune that can't be heard must not silence the music";
}

// Players may leave the result before its tune has ended.
TEST_F(SoundTest, NextMusicStartsFromItsBeginningAfterTheTune) {
    audio.StartPlaylist("Match");
    Listen(1.0);
    const SoundMixer::Voice tune = audio.PlaySound("Victory", 0.0f);
    Listen(1.0);
    audio.StartPlaylist("MainMenu");
    while (audio.IsPlaying(tune)) EXPECT_EQ(Listen(0.1).left, 0.0);
    Listen(2.0);
    const double afterTune = Listen(1.0).left;
    audio.StartPlaylist(AudioManager::NoPlaylist);
    Listen(1.0);
    audio.StartPlaylist("MainMenu");
    Listen(2.0);
    EXPECT_EQ(Listen(1.0).left, afterTune);
}

// This sound of the crowd lasts 11 seconds. When it starts again, there must be no click.
TEST_F(SoundTest, LoopRestartsWithoutAClick) {
    audio.PlaySound("CrowdTalk");
    std::vector<int16_t> frames(size_t{12} * SoundData::Rate * 2);
    audio.Mixer().Mix(frames.data(), static_cast<int>(frames.size() / 2));
    const auto sharpestBend = [&](int from, int to) {
        int sharpest = 0;
        for (auto i = static_cast<size_t>(from) * 2; i < static_cast<size_t>(to) * 2; ++i) {
            sharpest = std::max(sharpest, std::abs(frames[i - 2] - 2 * frames[i] + frames[i + 2]));
        }
        return sharpest;
    };
    constexpr int End = 11 * SoundData::Rate;
    EXPECT_LE(sharpestBend(End - 500, End + 500), sharpestBend(SoundData::Rate, End - 500));
}

TEST_F(SoundTest, SoundEndsOnTimeWhileTheDeviceIsPaused) {
    SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
    AudioManager device{assets, true};
    device.Pause(true);
    for (int i = 0; i < 10; ++i) device.Update(0.1f);
    EXPECT_FALSE(SDL_WasInit(SDL_INIT_AUDIO)) << "its thread would keep waking up";
    const SoundMixer::Voice voice = device.PlaySound("StrokeHitStrong");
    EXPECT_TRUE(device.IsPlaying(voice));
    for (int i = 0; i < 20; ++i) device.Update(0.1f);
    EXPECT_FALSE(device.IsPlaying(voice)) << "the sound must not be played later, when the device resumes";
    device.Pause(false);
    for (int frame = 0; frame < 2; ++frame) device.Update(0.1f);
    EXPECT_TRUE(SDL_WasInit(SDL_INIT_AUDIO));
}

TEST_F(SoundTest, FadesOutBeforeTheDeviceRests) {
    audio.StartPlaylist("MainMenu");
    Listen(1.0);
    const double before = Listen(0.1).left;
    audio.Mixer().SetHushed(true);
    const double fading = Listen(SoundMixer::HushSeconds).left / 3.0;
    EXPECT_GT(fading, before * 0.1);
    EXPECT_LT(fading, before);
    EXPECT_EQ(Listen(0.1).left, 0.0);
    audio.Mixer().SetHushed(false);
    EXPECT_GT(Listen(0.1).left, 0.0);
}

TEST_F(SoundTest, AnUnknownSoundBeepsAndIsLoggedOnce) {
    audio.PlaySound("Quack");
    EXPECT_GT(Listen(0.05).left, 0.0);
    Listen(0.5);
    audio.PlaySound("Quack");
    EXPECT_THAT(logged, testing::ElementsAre("There is no sound group {Name}"));
}

}  // namespace
