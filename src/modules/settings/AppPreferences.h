#pragma once

#include <string>

#include "core/device/Preferences.h"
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
class AppPreferences {
public:
    // What it is given must outlive it.
    AppPreferences(ISoundSwitches& sound, Preferences& store, const LocalizationManager& texts);

    // Switches the sounds as they were chosen.
    void UpdateStatus();
    bool SfxEnabled() const { return IsOn(SfxKey, true); }
    void SetSfxEnabled(bool enabled);
    bool MusicEnabled() const { return IsOn(MusicKey, true); }
    void SetMusicEnabled(bool enabled);

    // That of the device, as long as no other was chosen.
    std::string GetLanguage() const;
    void SetLanguage(const std::string& languageId);

    struct StrokeTypeIndicator {
        bool enabled, chosen;
    };
    StrokeTypeIndicator GetStrokeTypeIndicatorEnabled() const {
        return {IsOn(StrokeTypeIndicatorKey, true), store.HasKey(StrokeTypeIndicatorKey)};
    }
    void EnableStrokeTypeIndicator() { Keep(StrokeTypeIndicatorKey, true); }
    void DisableStrokeTypeIndicator() { Keep(StrokeTypeIndicatorKey, false); }

    // Emojis and speech bubbles in matches.
    bool GetGameplayChatMuted() const { return IsOn(ChatMutedKey, false); }
    void ToggleGameplayChat() { Keep(ChatMutedKey, !GetGameplayChatMuted()); }

private:
    static constexpr const char* SfxKey = "SFXEnabled";
    static constexpr const char* MusicKey = "MusicEnabled";
    static constexpr const char* LanguageKey = "SelectedLanguage";
    static constexpr const char* StrokeTypeIndicatorKey = "StrokeTypeIndicatorEnabled";
    static constexpr const char* ChatMutedKey = "ChatEnabled";

    bool IsOn(const char* key, bool absent) const { return store.GetInt(key, absent) == 1; }
    void Keep(const char* key, bool value);

    ISoundSwitches& sound;
    Preferences& store;
    const LocalizationManager& texts;
};

}  // namespace Marrowvale
