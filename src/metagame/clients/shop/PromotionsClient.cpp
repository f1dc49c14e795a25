#include "metagame/clients/shop/PromotionsClient.h"

#include "metagame/caches/CacheCollection.h"

namespace Metagame {

using boost::json::object;

namespace {

constexpr const char* PromotionsRoute = "metagame.promotionsHandler.getPromotions";

}  // namespace

void PromotionsClient::GetPromotions(const std::string& accessToken, Success<const object&> success, Failure failure) {
    Ask(PromotionsRoute, {{"AccessToken", accessToken}}, Payload, std::move(success), std::move(failure));
}

void PromotionsClient::Refresh() {
    SendOffQueue(
        PromotionsRoute, object(),
        [](ClientServices& at, const object& payload) { at.caches->PromotionsCache.UpdateCache(payload); },
        Success<>());
}

}  // namespace Metagame
