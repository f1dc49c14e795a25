#pragma once

#include <string>

#include "core/device/MatchPreferences.h"
#include "modules/languages/LocalizationManager.h"

namespace Marrowvale {

// What plays the game's sounds, as far as players switch it on and off.
class ISoundSwitches {
public:
    virtual ~ISoundSwitches() = default;
    virtual bool SfxEnabled() const = 0;
    virtual void SetSfxEnabled(bool enabled) = 0;
    virtual bool MusicEnabled() const = 0;
    virtual void SetMusicEnabled(bool enabled) = 0;
};

// What players have chosen for themselves on this device. Every change is kept at once.
class AppPreferences : public MatchPreferences {
public:
    // What it is given must outlive it.
    AppPreferences(ISoundSwitches& sound, Preferences& store, const LocalizationManager& texts);

    // Switches the sounds as they were chosen.
    void UpdateStatus();
    bool SfxEnabled() const { return store.GetInt(SfxKey, 1) == 1; }
    void SetSfxEnabled(bool enabled);
    bool MusicEnabled() const { return store.GetInt(MusicKey, 1) == 1; }
    void SetMusicEnabled(bool enabled);

    // That of the device, as long as no other was chosen.
    std::string GetLanguage() const;
    void SetLanguage(const std::string& languageId);

private:
    static constexpr const char* SfxKey = "SFXEnabled";
    static constexpr const char* MusicKey = "MusicEnabled";
    static constexpr const char* LanguageKey = "SelectedLanguage";

    ISoundSwitches& sound;
    const LocalizationManager& texts;
};

}  // namespace Marrowvale
