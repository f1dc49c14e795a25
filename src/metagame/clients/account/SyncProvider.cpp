#include "metagame/clients/account/SyncProvider.h"

#include "core/config/Defines.h"
#include "core/config/IRuntimeConfigurationUtil.h"
#include "core/util/Ascii.h"
#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;

bool SyncProvider::IsEnabled() const {
    return IsGooglePlay() && platform.CanSignIn() && services->configuration.RemoteConfiguration().EnableSignIn;
}

void SyncProvider::Login(Success<> success, Success<const std::string&> failure, Success<> cancel) const {
    platform.Authenticate([=](const std::string& status) {
        if (status.empty()) {
            if (success) success();
        } else if (Utils::ToLowerAscii(status).find("canceled") != std::string::npos) {
            if (cancel) cancel();
        } else if (failure) {
            failure(status);
        }
    });
}

object SyncProvider::Proof(const std::string& token) const {
    return {{"providerUserId", platform.LocalUser().id}, {"providerUserToken", token}};
}

void SyncProvider::GetPlayer(Success<const PlayerRecoveryInfo&> success, Success<const std::string&> failure) const {
    const char* route = IsGooglePlay() ? "metagame.accountsHandler.getPlayerCredentialsWithGooglePlay"
                                       : "metagame.accountsHandler.getPlayerCredentialsWithGameCenter";
    platform.RequestToken([=, self = *this](const std::string& token) {
        self.SendOffQueue(
            route, self.Proof(token),
            [](ClientServices&, const object& payload) {
                return PlayerRecoveryInfo{Get<std::string>(payload, "playerPublicId"),
                                          Get<std::string>(payload, "playerAccessToken"),
                                          Get<std::string>(payload, "name"), Get<int32_t>(payload, "trophies")};
            },
            success,
            [failure](const std::string& code, const object&) {
                if (failure) failure(code);
            });
    });
}

void SyncProvider::SyncPlayer(Success<const object&> success, Success<> failure) const {
    const char* route = IsGooglePlay() ? "metagame.accountsHandler.linkGooglePlayAccount"
                                       : "metagame.accountsHandler.linkGameCenterAccount";
    platform.RequestToken([=, self = *this](const std::string& token) {
        if (token.empty()) {
            if (failure) failure();
            return;
        }
        self.SendOffQueue(route, self.Proof(token), Payload, success, WithoutReason(failure));
    });
}

bool SyncProvider::IsSynced() const { return GetLoggedId() == Caches().PlayerCache.GetSyncProviderId(type); }

}  // namespace Metagame
