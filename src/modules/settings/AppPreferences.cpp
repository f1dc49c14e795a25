/*
 * Keeps the sound system in step with the stored switches and stores the chosen language. The
 * constructor applies the stored switches at once, so `sound` must already be usable then.
 */
#include "modules/settings/AppPreferences.h"

namespace Marrowvale {

AppPreferences::AppPreferences(ISoundSwitches& sound, Preferences& store, const LocalizationManager& texts)
    : MatchPreferences(store), sound(sound), texts(texts) {
    UpdateStatus();
}

void AppPreferences::UpdateStatus() {
    sound.SetSfxEnabled(SfxEnabled());
    sound.SetMusicEnabled(MusicEnabled());
}

void AppPreferences::SetSfxEnabled(bool enabled) {
    // Compares with the sound system's current state, not with the store, so an unchanged value
    // causes no write.
    if (sound.SfxEnabled() == enabled) return;
    sound.SetSfxEnabled(enabled);
    Keep(SfxKey, enabled);
}

void AppPreferences::SetMusicEnabled(bool enabled) {
    if (sound.MusicEnabled() == enabled) return;
    sound.SetMusicEnabled(enabled);
    Keep(MusicKey, enabled);
}

std::string AppPreferences::GetLanguage() const {
    if (store.HasKey(LanguageKey)) return store.GetString(LanguageKey);
    // Nothing is stored here, so until the player chooses, the result follows the device's
    // language.
    const auto language = texts.GetSystemLanguage();
    return language ? language->Id : LocalizationManager::DefaultLanguageKey;
}

void AppPreferences::SetLanguage(const std::string& languageId) {
    store.SetString(LanguageKey, languageId);
    store.Save();
}

}  // namespace Marrowvale
