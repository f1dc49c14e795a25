#include "backend/topics/shop/LocalStore.h"

#include <algorithm>

#include "backend/http/Credentials.h"
#include "core/security/Base64.h"
#include "core/security/Digest.h"
#include "core/util/NumberText.h"
#include "core/util/SimpleJson.h"

namespace Backend {

using boost::json::object;
using Utils::Get;

namespace {

constexpr size_t LongestId = 64;

}  // namespace

const ShopPack* FindProduct(const DailyConfigs& configs, const std::string& sku) {
    const auto found =
        std::ranges::find_if(configs.packs, [&](const auto& pack) { return pack.second.data.BuyInfo.Sku == sku; });
    return sku.empty() || found == configs.packs.end() ? nullptr : &found->second;
}

LocalStore::LocalStore(const Services& services) : services(services) {
    Routes& routes = services.routes;
    // Payments work only if the back-end was started for development. Handle these two requests in any case, because
    // clients always send them, and would report a refusal as an error.
    routes.Serve("metagame.storeHandler.getProducts", this, &LocalStore::GetProducts);
    routes.Serve("metagame.storeHandler.getUnfinished", this, &LocalStore::GetUnfinished);
    if (services.isForDevelopment) routes.Change("metagame.storeHandler.pay", this, &LocalStore::Pay);
}

std::string LocalStore::Sign(const Player& player, const std::string& productSku, const std::string& purchaseId) const {
    const std::string sold = purchaseId + " " + productSku + " " + player.publicId;
    return purchaseId + "." + Marrowvale::EncodeBase64Url(Marrowvale::HmacSha256(services.receiptKey, sold));
}

LocalStore::Answer LocalStore::Check(const Player& player, const std::string& productSku,
                                     const std::string& receipt) const {
    if (!services.isForDevelopment) return Answer::NoStore;
    const std::string purchaseId = receipt.substr(0, receipt.find('.'));
    return IsSecret(receipt, Sign(player, productSku, purchaseId)) ? Answer::Sold : Answer::Unknown;
}

Reply LocalStore::GetProducts(const Player&, const Body& body) {
    const auto today = services.configs.Today();
    object prices;
    for (const auto& sku : Get<std::vector<std::string>>(body, "skus")) {
        constexpr double CentsInADollar = 100.0;
        if (const ShopPack* pack = FindProduct(*today, sku))
            prices[sku] = "$" + Utils::FormatFixed(pack->data.OriginalValue / CentsInADollar, 2);
    }
    return object{{"prices", std::move(prices)}};
}

Reply LocalStore::Pay(Player& player, const Body& body) {
    const std::string sku = Get<std::string>(body, "productSku"), id = Get<std::string>(body, "purchaseId");
    if (!FindProduct(*services.configs.Today(), sku)) return {Codes::NotFound, "There is no such product"};
    if (id.empty() || id.size() > LongestId || id.find('.') != id.npos)
        return {Codes::BadRequest, "The purchase id is invalid"};
    const std::string receipt = Sign(player, sku, id);
    Note note = services.players.Recall<Note>(player.publicId);
    const bool isFinished = services.database.Find("SELECT 1 FROM receipts WHERE receipt = ?", receipt).Next();
    const bool isKnown = std::ranges::find(note.unfinished, receipt, &Note::Purchase::receipt) != note.unfinished.end();
    if (!isFinished && !isKnown) {
        note.unfinished.push_back({sku, receipt});
        services.players.Remember(player.publicId, note);
    }
    return object{{"receipt", receipt}};
}

Reply LocalStore::GetUnfinished(const Player& player, const Body&) {
    return object{{"purchases", Platform::Json::ToJson(services.players.Recall<Note>(player.publicId).unfinished)}};
}

void LocalStore::Finish(const Player& player, const std::string& receipt) const {
    Note note = services.players.Recall<Note>(player.publicId);
    std::erase_if(note.unfinished, [&](const Note::Purchase& purchase) { return purchase.receipt == receipt; });
    services.players.Remember(player.publicId, note);
}

}  // namespace Backend
