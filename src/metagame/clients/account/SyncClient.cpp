#include "metagame/clients/account/SyncClient.h"

#include <algorithm>

#include "core/net/PitayaCodes.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/caches/account/PlayerCache.h"

namespace Metagame {

SyncClient::SyncClient(std::shared_ptr<ClientServices> given, ISocialPlatform& gameCenter, ISocialPlatform& googlePlay)
    : services(std::move(given)),
      providers{{services, Type::MetagameSyncProviderGameCenter, gameCenter},
                {services, Type::MetagameSyncProviderGooglePlay, googlePlay}} {}

const SyncProvider& SyncClient::Get(Type type) const {
    const auto provider = std::ranges::find(providers, type, &SyncProvider::GetType);
    if (provider == providers.end()) throw std::out_of_range("Unknown sign-in platform");
    return *provider;
}

void SyncClient::Login(Type type, Success<> success, Success<const std::string&> failure, Success<> cancel) {
    const SyncProvider& provider = Get(type);
    if (provider.IsLogged()) {
        if (success) success();
    } else if (services->configuration.ForceAccountSyncError) {
        if (failure) failure("");
    } else {
        provider.Login(std::move(success), std::move(failure), std::move(cancel));
    }
}

void SyncClient::GetAccount(Type type, Success<const PlayerRecoveryInfo&> success, Success<> failure, bool forced) {
    const SyncProvider& provider = Get(type);
    if (!provider.IsLogged()) {
        if (failure) failure();
    } else if (forced || !provider.IsSynced()) {
        provider.GetPlayer(std::move(success), [failure = std::move(failure)](const std::string&) {
            if (failure) failure();
        });
    } else if (success) {
        const PlayerCache& player = services->caches->PlayerCache;
        success({services->account->PublicId(), services->account->AccessToken(), player.Name(), player.Trophies()});
    }
}

void SyncClient::SyncAccount(Type type, Success<const PlayerRecoveryInfo&> conflict,
                             Success<const std::string&> success,
                             Success<const std::string&, const boost::json::object&> successNewLink,
                             Success<> failure) {
    const SyncProvider& provider = Get(type);
    provider.GetPlayer(
        [=](const PlayerRecoveryInfo& linked) {
            if (!provider.IsSynced()) {
                if (conflict) conflict(linked);
            } else if (success) {
                success(provider.GetUserName());
            }
        },
        [=, services = services](const std::string& code) {
            if (!Server::PitayaCodes::Is(code, 400)) {
                if (failure) failure();
                return;
            }
            provider.SyncPlayer(
                [=](const boost::json::object& payload) {
                    services->caches->PlayerCache.SetSyncProviderId(type, provider.GetLoggedId());
                    if (successNewLink) successNewLink(provider.GetUserName(), payload);
                },
                failure);
        });
}

void SyncClient::RecoverAccount(const std::string& publicId, const std::string& accessToken) {
    services->account->Save(accessToken, publicId);
}

}  // namespace Metagame
