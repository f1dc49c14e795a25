#pragma once

#include "core/device/Preferences.h"

namespace Marrowvale {

// What players have chosen for their matches on this device. Every change is kept at once.
class MatchPreferences {
public:
    explicit MatchPreferences(Preferences& store) : store(store) {}

    // Whether each stroke is called by its name.
    struct StrokeTypeIndicator {
        bool enabled, chosen;
    };
    StrokeTypeIndicator GetStrokeTypeIndicatorEnabled() const {
        return {store.GetInt(StrokeTypeIndicatorKey, 1) == 1, store.HasKey(StrokeTypeIndicatorKey)};
    }
    void EnableStrokeTypeIndicator() { Keep(StrokeTypeIndicatorKey, true); }
    void DisableStrokeTypeIndicator() { Keep(StrokeTypeIndicatorKey, false); }

    // Emojis and speech bubbles.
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
    static constexpr const char* ChatMutedKey = "ChatEnabled";  // the name is older than its meaning
};

}  // namespace Marrowvale
