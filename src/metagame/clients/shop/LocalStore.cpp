#include "metagame/clients/shop/LocalStore.h"

#include "core/net/UniqueIdUtil.h"
#include "core/util/SimpleJson.h"
#include "metagame/connection/IPitayaClient.h"
#include "platform/data/JsonRecord.h"
#include "platform/scene/WhileAlive.h"

namespace Metagame {

using boost::json::object;

void LocalStore::LoadProducts(const std::vector<std::string>& skus, std::function<void(const Prices&)> loaded) {
    SendOffQueue("metagame.storeHandler.getProducts", {{"skus", Platform::Json::ToJson(skus)}},
                 [](ClientServices&, const object& payload) { return Utils::Get<Prices>(payload, "prices"); },
                 Success<const Prices&>(std::move(loaded)), {}, {.MaxRetries = 5});
}

void LocalStore::Buy(const std::string& sku, std::function<void(const std::string&)> success, std::function<void()>,
                     std::function<void(const std::string&)> failure) {
    Pay(sku, Utils::UniqueIdUtil::Generate().ToString(), std::move(success), std::move(failure));
}

void LocalStore::Pay(const std::string& sku, const std::string& purchaseId,
                     std::function<void(const std::string&)> success, std::function<void(const std::string&)> failure) {
    SendOffQueue("metagame.storeHandler.pay", {{"productSku", sku}, {"purchaseId", purchaseId}},
                 [](ClientServices&, const object& payload) { return Utils::Get<std::string>(payload, "receipt"); },
                 Success<const std::string&>(success),
                 Platform::WhileAlive(this,
                                      [=, this](const std::string& code, const object&) {
                                          // There was no reply, so the payment might have succeeded. Try again with the
                                          // same id, so that the player pays only once.
                                          if (PitayaError::IsCode(code)) return Pay(sku, purchaseId, success, failure);
                                          failure(code);
                                      }),
                 {.MaxRetries = 5});
}

void LocalStore::LoadUnfinished(std::function<void(const std::vector<Purchase>&)> loaded) {
    SendOffQueue("metagame.storeHandler.getUnfinished", object(),
                 [](ClientServices&, const object& payload) {
                     return Utils::GetObjects(payload, "purchases", [](const object& json) {
                         return Purchase{Utils::Get<std::string>(json, "productSku"),
                                         Utils::Get<std::string>(json, "receipt")};
                     });
                 },
                 Success<const std::vector<Purchase>&>(std::move(loaded)), {}, {.MaxRetries = 5});
}

}  // namespace Metagame
