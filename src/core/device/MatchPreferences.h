#pragma once

#include "core/device/Preferences.h"

namespace Marrowvale {

// The player's settings for matches, which are stored on this device. Changes are saved at once.
class MatchPreferences {
public:
    explicit MatchPreferences(Preferences& store) : store(store) {}

    // Whether strokes are labelled with their names. `chosen` is false if the player hasn't decided this yet.
    struct StrokeTypeIndicator {
        bool enabled, chosen;
    };
    StrokeTypeIndicator GetStrokeTypeIndicatorEnabled() const {
        return {store.GetInt(StrokeTypeIndicatorKey, 1) == 1, store.HasKey(StrokeTypeIndicatorKey)};
    }
    void EnableStrokeTypeIndicator() { Keep(StrokeTypeIndicatorKey, true); }
    void DisableStrokeTypeIndicator() { Keep(StrokeTypeIndicatorKey, false); }

    // Whether emojis and speech bubbles are hidden in matches.
    bool GetGameplayChatMuted() const { return store.GetInt(ChatMutedKey) == 1; }
    void ToggleGameplayChat() { Keep(ChatMutedKey, !GetGameplayChatMuted()); }

protected:
    void Keep(const char* key, bool value) {
        store.SetInt(key, value);
        store.Save();
    }

    Preferences& store;

private:
    static constexpr const char* StrokeTypeIndicatorKey = "StrokeTypeIndicatorEnabled";
    static constexpr const char* ChatMutedKey = "ChatEnabled";  // despite the key's name, 1 means muted
};

}  // namespace Marrowvale
