#include "metagame/clients/account/LoginClient.h"

#include "core/device/Region.h"
#include "core/util/SimpleJson.h"
#include "metagame/caches/CacheCollection.h"
#include "platform/data/JsonRecord.h"
#include "platform/loop/Engine.h"

namespace Metagame {

using boost::json::object;
using Utils::Get;
using Utils::GetWithDefault;

namespace {

constexpr const char* PlayerRoute = "metagame.playerHandler.getPlayer";

object WithToken(object body, const std::string& accessToken) {
    if (!accessToken.empty()) body["accessToken"] = accessToken;
    return body;
}

object RemoteConfigsIn(const object& payload) { return GetWithDefault(payload, "remoteConfigs", object()); }

}  // namespace

object LoginClient::Introduction() const {
    const std::string& region = Marrowvale::Region::Instance(services->engine)->Id();
    return {{"clientVersion", services->engine.application.version},
            {"remoteConfigPayload", Platform::Json::ToJson(remoteConfigParameters())},
            {"locale", region.empty() ? boost::json::value() : boost::json::value(region)}};
}

void LoginClient::CreatePlayer(Success<const std::string&, const std::string&, const object&, int64_t> success,
                               Failure failure) {
    object body = Introduction();
    body["name"] = nullptr;
    Ask(
        "metagame.playerHandler.create", body,
        [](ClientServices&, const object& payload) {
            return std::tuple(Get<std::string>(payload, "playerAccessToken"),
                              Get<std::string>(payload, "playerPublicID"), RemoteConfigsIn(payload),
                              Get<int64_t>(payload, "time"));
        },
        std::move(success), std::move(failure));
}

void LoginClient::AuthenticatePlayer(const std::string& accessToken, Success<const object&, int64_t> success,
                                     Failure failure) {
    Ask(
        "metagame.playerHandler.authenticate", WithToken(Introduction(), accessToken),
        [](ClientServices&, const object& payload) {
            return std::tuple(RemoteConfigsIn(payload), Get<int64_t>(payload, "time"));
        },
        std::move(success), std::move(failure));
}

void LoginClient::AskMaintenance(const std::string& publicId, Success<> success, Failure failure) {
    Ask("metagame.playerHandler.maintenance", {{"playerPublicID", publicId}}, Ignore, std::move(success),
        std::move(failure));
}

void LoginClient::UpdatePlayer(const std::string& accessToken,
                               Success<const object&, const object&, const std::string&> success, Failure failure) {
    Ask(
        PlayerRoute, WithToken({}, accessToken),
        [](ClientServices&, const object& payload) {
            return std::tuple(GetWithDefault(payload, "player", object()), GetWithDefault(payload, "match", object()),
                              GetWithDefault(payload, "stack", "unknown"));
        },
        std::move(success), std::move(failure));
}

void LoginClient::RefreshPlayer() {
    Send(
        PlayerRoute, {},
        [](ClientServices& at, const object& payload) { at.caches->UpdatePlayerCache(Get<object>(payload, "player")); },
        Success<>(), {}, {.MaxRetries = 5, .ErrorHandlingStrategy = ErrorHandlingStrategy::None, .IsRefresh = true});
}

}  // namespace Metagame
