#pragma once

#include "metagame/clients/BackendClient.h"
#include "metagame/clients/account/ISocialPlatform.h"
#include "model/account/MetagameSyncProviderType.h"

namespace Metagame {

// A game account that is linked to an account on a platform such as Google. The player can recover it on another
// device.
struct PlayerRecoveryInfo {
    std::string PublicId;
    std::string AccessToken;
    std::string Name;
    int32_t Trophies = 0;
};

// Names of the platforms, as shown to players.
namespace SyncProviders {
inline constexpr const char* kGooglePlayProviderName = "Google";
inline constexpr const char* kGameCenterProviderName = "Game Center";
}  // namespace SyncProviders

// Links the player's account with one platform.
class SyncProvider final : public BackendClient {
public:
    using Type = MetagameSyncProviderType;

    // `platform` must outlive this object and its requests.
    SyncProvider(Services services, Type type, ISocialPlatform& platform)
        : BackendClient(std::move(services)), type(type), platform(platform) {}

    Type GetType() const { return type; }
    std::string GetProviderName() const {
        return IsGooglePlay() ? SyncProviders::kGooglePlayProviderName : SyncProviders::kGameCenterProviderName;
    }
    bool IsEnabled() const;
    bool IsFriendProvider() const { return IsGooglePlay(); }

    bool IsLogged() const { return platform.LocalUser().authenticated; }
    std::string GetLoggedId() const { return IsLogged() ? platform.LocalUser().id : ""; }
    // Whether the player's account is linked to the platform's signed-in user.
    bool IsSynced() const;
    std::string GetUserName() const { return platform.LocalUser().userName; }
    void Login(Success<> success, Success<const std::string&> failure, Success<> cancel) const;
    // The game has no button to sign out, because players do this in the settings of their device.
    bool CanLogout() const { return false; }
    void Logout() const {}

    // Requests the game account that is linked to the platform's signed-in user. If there is none, fails with an error
    // code that contains 400.
    void GetPlayer(Success<const PlayerRecoveryInfo&> success, Success<const std::string&> failure) const;
    // Links the player's account to the platform's signed-in user.
    void SyncPlayer(Success<const boost::json::object&> success, Success<> failure) const;

private:
    bool IsGooglePlay() const { return type == Type::MetagameSyncProviderGooglePlay; }
    boost::json::object Proof(const std::string& token) const;

    const Type type;
    ISocialPlatform& platform;
};

}  // namespace Metagame
