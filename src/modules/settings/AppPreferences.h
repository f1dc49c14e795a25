#pragma once

#include <string>

#include "core/device/MatchPreferences.h"
#include "modules/languages/LocalizationManager.h"

namespace Marrowvale {

// Interface to the sound system, for turning sounds and music on and off.
class ISoundSwitches {
public:
    virtual ~ISoundSwitches() = default;
    virtual bool SfxEnabled() const = 0;
    virtual void SetSfxEnabled(bool enabled) = 0;
    virtual bool MusicEnabled() const = 0;
    virtual void SetMusicEnabled(bool enabled) = 0;
};

// The player's settings on this device. Every change is saved at once.
class AppPreferences : public MatchPreferences {
public:
    // The arguments must outlive this object.
    AppPreferences(ISoundSwitches& sound, Preferences& store, const LocalizationManager& texts);

    // Applies the player's choice to the sound system.
    void UpdateStatus();
    bool SfxEnabled() const { return store.GetInt(SfxKey, 1) == 1; }
    void SetSfxEnabled(bool enabled);
    bool MusicEnabled() const { return store.GetInt(MusicKey, 1) == 1; }
    void SetMusicEnabled(bool enabled);

    // Returns the device's language until the player has chosen another one.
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
