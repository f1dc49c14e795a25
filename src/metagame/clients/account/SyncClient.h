#pragma once

#include "core/device/Preferences.h"
#include "metagame/clients/account/SyncProvider.h"

namespace Metagame {

// Links the player's account with a platform account, for example from Google. This allows the player to recover their
// game account on another device.
class SyncClient final {
public:
    using Type = MetagameSyncProviderType;

    // The two platforms must outlive the client and its requests.
    SyncClient(std::shared_ptr<ClientServices> services, ISocialPlatform& gameCenter, ISocialPlatform& googlePlay);

    const std::vector<SyncProvider>& Providers() const { return providers; }
    const SyncProvider& Get(Type type) const;

    void Logout(Type type) const { Get(type).Logout(); }
    void Login(Type type, Success<> success, Success<const std::string&> failure, Success<> cancel = {});
    // Calls `success` with the game account that is linked to the platform's signed-in user. If this is the account on
    // this device, the data comes from the caches, unless `forced` is true.
    void GetAccount(Type type, Success<const PlayerRecoveryInfo&> success, Success<> failure, bool forced);
    // Links the player's account with the platform's signed-in user. If that user is already linked to another game
    // account, calls `conflict` with that account, so that the player can choose to recover it.
    void SyncAccount(Type type, Success<const PlayerRecoveryInfo&> conflict, Success<const std::string&> success,
                     Success<const std::string&, const boost::json::object&> successNewLink, Success<> failure);
    // Switches this device to another account. The caller must restart the game afterwards.
    void RecoverAccount(const std::string& publicId, const std::string& accessToken);

private:
    const std::shared_ptr<ClientServices> services;
    std::vector<SyncProvider> providers;
};

// Remembers on this device whether the player has been told that accounts can be linked with Game Center.
class GameCenterSync {
public:
    explicit GameCenterSync(Marrowvale::Preferences& preferences) : preferences(preferences) {}

    bool ShouldShowGamecenterSync() const { return preferences.GetInt(Key) == 0; }
    void GamecenterSyncShown() {
        preferences.SetInt(Key, 1);
        preferences.Save();
    }

private:
    static constexpr const char* Key = "gamecenter_sync_shown";
    Marrowvale::Preferences& preferences;
};

}  // namespace Metagame
