#pragma once

#include <string>

#include "core/device/Preferences.h"
#include "core/tasks/Singleton.h"
#include "platform/loop/Event.h"

namespace Marrowvale {

// One piece of text about the player who uses this device, such as their id. It is kept across restarts.
class PlayerInfo {
public:
    PlayerInfo(Preferences& preferences, std::string key) : preferences(preferences), key(std::move(key)) {}

    std::string Info() const { return preferences.GetString(key); }
    // Stores a new text and notifies listeners. Does nothing if the text is empty or hasn't changed.
    void SetInfo(const std::string& info) {
        if (info.empty() || info == Info()) return;
        preferences.SetString(key, info);
        preferences.Save();
        Changed();
    }
    bool InfoAsBool() const { return Info() == "True"; }
    void SetInfoAsBool(bool value) { SetInfo(value ? "True" : "False"); }
    Platform::Event<> Changed;

private:
    Preferences& preferences;
    std::string key;
};

// Stores the public id of the player who uses this device.
//
//   ServiceOf<PlayerProfile>(engine).SetPlayerId(id);
class PlayerProfile {
    PlayerInfo playerId;

public:
    explicit PlayerProfile(Platform::Engine& engine)
        : playerId(Preferences::Of(engine), "Marrowvale.Core.PlayerProfile.PlayerId") {}

    std::string PlayerId() const { return playerId.Info(); }
    void SetPlayerId(const std::string& id) { playerId.SetInfo(id); }
    Platform::Event<>& PlayerIdChanged = playerId.Changed;
};

// Flags that are set while the game waits for another app, such as the shop. While any of them is set, the game stays
// connected in the background. The flags aren't stored.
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
