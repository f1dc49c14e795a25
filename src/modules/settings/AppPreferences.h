#pragma once

#include <string>

#include "core/device/MatchPreferences.h"
#include "modules/languages/LocalizationManager.h"

namespace Marrowvale {

// Turns the sound effects and the music on and off. Implemented by the sound system.
class ISoundSwitches {
public:
    virtual ~ISoundSwitches() = default;
    virtual bool SfxEnabled() const = 0;
    virtual void SetSfxEnabled(bool enabled) = 0;
    virtual bool MusicEnabled() const = 0;
    virtual void SetMusicEnabled(bool enabled) = 0;
};

// The player's settings on this device. Each change is saved immediately.
class AppPreferences : public MatchPreferences {
public:
    // All arguments must outlive this object.
    AppPreferences(ISoundSwitches& sound, Preferences& store, const LocalizationManager& texts);

    // Turns sound effects and music on or off in the sound system, as the player has chosen.
    void UpdateStatus();
    bool SfxEnabled() const { return store.GetInt(SfxKey, 1) == 1; }
    void SetSfxEnabled(bool enabled);
    bool MusicEnabled() const { return store.GetInt(MusicKey, 1) == 1; }
    void SetMusicEnabled(bool enabled);

    // Returns the language that the player has chosen, or the device's language if they haven't chosen one.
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
