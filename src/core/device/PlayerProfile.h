#pragma once

#include <string>

#include "core/device/Preferences.h"
#include "core/tasks/Singleton.h"
#include "platform/loop/Event.h"

namespace Marrowvale {

// The public id of this device's player, kept over runs.
//
//   ServiceOf<PlayerProfile>(engine).SetPlayerId(id);
class PlayerProfile {
public:
    explicit PlayerProfile(Platform::Engine& engine) : preferences(Preferences::Of(engine)) {}

    std::string PlayerId() const { return preferences.GetString(Key); }
    // An empty id, or the one that it is, changes nothing.
    void SetPlayerId(const std::string& id) {
        if (id.empty() || id == PlayerId()) return;
        preferences.SetString(Key, id);
        preferences.Save();
        PlayerIdChanged();
    }
    Platform::Event<> PlayerIdChanged;

private:
    static constexpr const char* Key = "Marrowvale.Core.PlayerProfile.PlayerId";
    Preferences& preferences;
};

// Whether the game waits for something outside of itself, which must not cost it the connection while it is in the
// background. Never stored.
struct VolatilePreferences {
    explicit VolatilePreferences(Platform::Engine&) {}

    bool WaitingForIapResponse = false;
    bool WaitingForVideoResponse = false;
    bool WaitingForShareResponse = false;
    bool WaitingForSupportResponse = false;

    bool PreventBackgroundDisconnect() const {
        return WaitingForIapResponse || WaitingForVideoResponse || WaitingForShareResponse || WaitingForSupportResponse;
    }
};

}  // namespace Marrowvale
