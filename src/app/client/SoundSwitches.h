#pragma once

#include "court/sound/menu/AudioEngineManager.h"
#include "modules/settings/AppPreferences.h"
#include "stage/Stage.h"

namespace Marrowvale {

// The switches with which the player turns sound effects and music on and off. If both are off when the game starts,
// the audio device stays paused until the player turns one of them on.
class SoundSwitches final : public ISoundSwitches {
public:
    explicit SoundSwitches(Platform::Engine& engine) : engine(engine) {}

    bool SfxEnabled() const override { return Switches().EnableSFX(); }
    void SetSfxEnabled(bool enabled) override {
        Switches().SetEnableSFX(enabled);
        if (enabled) Platform::Stage::Of(engine)->audio.Pause(false);
    }
    bool MusicEnabled() const override { return Switches().EnableMusic(); }
    void SetMusicEnabled(bool enabled) override {
        Switches().SetEnableMusic(enabled);
        if (enabled) Platform::Stage::Of(engine)->audio.Pause(false);
    }

private:
    Audio::AudioEngineManager& Switches() const { return *Audio::AudioEngineManager::Instance(engine); }

    Platform::Engine& engine;
};

}  // namespace Marrowvale
