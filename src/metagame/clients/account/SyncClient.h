#pragma once

#include "core/device/Preferences.h"
#include "metagame/clients/account/SyncProvider.h"

namespace Metagame {

// Brings players back to their account on another device, by their accounts of the platforms.
class SyncClient final {
public:
    using Type = MetagameSyncProviderType;

    // The platforms must outlive the client and its requests.
    SyncClient(std::shared_ptr<ClientServices> services, ISocialPlatform& gameCenter, ISocialPlatform& googlePlay);

    const std::vector<SyncProvider>& Providers() const { return providers; }
    const SyncProvider& Get(Type type) const;

    void Logout(Type type) const { Get(type).Logout(); }
    void Login(Type type, Success<> success, Success<const std::string&> failure, Success<> cancel = {});
    // The account that belongs to whoever is signed in: the device's own when they are linked, unless it is
    // forced to ask.
    void GetAccount(Type type, Success<const PlayerRecoveryInfo&> success, Success<> failure, bool forced);
    // Links the player's account. The conflict tells of another one that is linked already: he may recover
    // that instead.
    void SyncAccount(Type type, Success<const PlayerRecoveryInfo&> conflict, Success<const std::string&> success,
                     Success<const std::string&, const boost::json::object&> successNewLink, Success<> failure);
    // The device has this account from now on; the caller begins the game anew.
    void RecoverAccount(const std::string& publicId, const std::string& accessToken);

private:
    const std::shared_ptr<ClientServices> services;
    std::vector<SyncProvider> providers;
};

// Whether the device has shown that accounts can be linked with Game Center.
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
