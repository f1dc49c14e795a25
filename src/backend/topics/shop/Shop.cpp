#include "backend/topics/shop/Shop.h"

#include <algorithm>
#include <cmath>

#include "backend/players/Dates.h"
#include "backend/topics/PriceTime.h"
#include "backend/topics/shop/Claims.h"
#include "core/security/Digest.h"
#include "core/util/SimpleJson.h"
#include "model/shop/Promotions.h"
#include "platform/math/Mathf.h"

namespace Backend {

using boost::json::array;
using boost::json::object;
using Metagame::PackRewardInfo;
namespace Mathf = Platform::Mathf;
using Utils::Get;

namespace {

constexpr int32_t DealsOfADay = 8;

const Reply TooPoor{Codes::Conflict, "The player cannot afford it"};

std::string DayOf(Marrowvale::DateTime time) { return DateText(time).substr(0, 10); }

// For each type of pack, the name of its list in the reply.
constexpr std::pair<std::string_view, const char*> Lists[] = {
    {"items", "itemPacks"},
    {"gold", "goldPacks"},
    {"gems", "gemPacks"},
    {"gemPromotions", "gemPromotionPacks"},
    {"bullseyeTickets", "bullseyeTicketPacks"},
    {"skins", "skinPacks"},
    {"consumables", "consumablePacks"},
    {"passCards", "passCardPacks"},
};

// Returns the promotion for racket strings that runs at the time `then`, or null.
template <class Promotion>
const Promotion* FindRunning(const std::vector<Promotion>& promotions, Marrowvale::DateTime then) {
    const auto found = std::ranges::find_if(promotions, [&](const Promotion& promotion) {
        return promotion.IsRunning(then) && promotion.Covers(Metagame::PromotionPackType::Consumables);
    });
    return found == promotions.end() ? nullptr : &*found;
}

// Whether the game still contains everything in the reward. Otherwise, something was removed at midnight, and the pack
// must not be sold any more.
bool IsInGame(const PackRewardInfo& reward, const DailyConfigs& today) {
    return std::ranges::all_of(reward.Items, [&](const auto& item) { return today.ItemsConfig.HasItem(item.first); }) &&
           std::ranges::all_of(reward.Skins, [&](const auto& skin) { return today.SkinsConfig.HasSkin(skin); });
}

// Returns how many coins or gems a running promotion adds to the pack's amount.
int32_t Bonus(const DailyConfigs& today, const std::string& packId, int32_t amount, Marrowvale::DateTime now) {
    const auto& promotion = today.promotions.currency;
    const bool hasMore =
        promotion && promotion->IsRunning(now) && std::ranges::find(promotion->Packs, packId) != promotion->Packs.end();
    return hasMore ? Mathf::RoundToInt(promotion->RewardMultiplier * static_cast<float>(amount)) : 0;
}

// Switches to the wanted period, such as a new day, and keeps the current one as `former`. A new period starts from
// zero. But if a request is late, or if the back-end's clock was ahead and has been corrected, the wanted period can be
// the former one. In this case, the two are swapped.
template <class Period>
void GoTo(std::string Period::* name, const std::string& wanted, std::type_identity_t<Period>& current,
          std::type_identity_t<Period>& former) {
    if (current.*name == wanted) return;
    Period next = former;
    if (next.*name != wanted) {
        next = {};
        next.*name = wanted;
    }
    former = std::exchange(current, std::move(next));
}

// Returns the ids of the packs with cards of arenas that unlock with more than `from` and at most `to` trophies.
std::vector<std::string> DealsBetween(int32_t from, int32_t to, const DailyConfigs& today) {
    std::vector<std::string> ids;
    for (const auto& [id, pack] : today.packs) {
        if (pack.type != "items") continue;
        const int32_t trophies = today.TourConfig.GetTourById(pack.data.MinTour).MinTrophies;
        if (trophies > from && trophies <= to) ids.push_back(id);
    }
    return ids;
}

// Returns the ids of the packs on sale today. These are the gift and some others, which are chosen by the day and the
// player's tour.
std::vector<std::string> ChooseDeals(const Player& player, const DailyConfigs& today, const std::string& day) {
    std::vector<std::pair<std::string, std::string>> deals;
    for (const std::string& id : DealsBetween(-1, player.maxTrophies, today)) {
        const bool isGift = today.packs.Find(id)->data.BuyInfo.HardCurrency == 0;
        deals.emplace_back(isGift ? "" : Marrowvale::Sha256(day + id), id);
    }
    std::ranges::sort(deals);
    deals.resize(std::min<size_t>(deals.size(), DealsOfADay + 1));
    std::vector<std::string> ids;
    for (const auto& [order, id] : deals) ids.push_back(id);
    return ids;
}

}  // namespace

Shop::Shop(const Services& services, PassCards& passes, const LocalStore& store)
    : services(services), passes(passes), store(store) {
    Routes& routes = services.routes;
    routes.Serve("metagame.gemStoreHandler.getPlayerStore", this, &Shop::GetStore);
    routes.Change("metagame.gemStoreHandler.buyPack", this, &Shop::BuyPack);
    routes.Change("metagame.gemStoreHandler.convertGemsToPayCoins", this, &Shop::ConvertGems);
    routes.Change("metagame.gemStoreHandler.claimUnlockTourRewards", this, &Shop::ClaimTourReward);
    // Use Serve, which doesn't store replies, because each receipt works only once anyway. A repeated request must not
    // get the reward in its reply again: the client might have reloaded the account in the meantime, and would then
    // count the reward twice.
    routes.Serve("metagame.gemStoreHandler.redeemReceipt", this, &Shop::RedeemReceipt);
    routes.Serve("metagame.promotionsHandler.getPromotions", this, &Shop::GetPromotions);
    routes.Serve("metagame.playerRechargeHandler.get", this, &Shop::GetRecharge);
    routes.Change("metagame.playerRechargeHandler.claim", this, &Shop::ClaimRecharge);
    if (!services.isForDevelopment) return;
    routes.Serve("metagame.playerRechargeHandler.debugUpdatePrice", this, &Shop::SetRecharge);
    routes.Serve("metagame.attrChestsHandler.debugValidUntil", this, &Shop::RenewOffers);
}

Shop::Note Shop::Recall(const Player& player, const DailyConfigs& today) const {
    Note note = services.players.Recall<Note>(player.publicId);
    const std::string day = DayOf(services.Now());
    GoTo(&DealsOfDay::day, day, note, note.former);
    if (note.deals.empty()) {
        note.deals = ChooseDeals(player, today, day);
    } else {
        // When the player reaches a new arena, its cards are on sale at once, in addition to today's deals.
        for (const std::string& id : DealsBetween(note.maxTrophies, player.maxTrophies, today))
            if (std::ranges::find(note.deals, id) == note.deals.end()) note.deals.push_back(id);
    }
    note.maxTrophies = player.maxTrophies;
    GoTo(&Spending::rechargePeriod, today.PlayerRechargePromotionConfig.ID(), note, note.formerSpending);
    return note;
}

Reply Shop::GetStore(const Player& player, const Body&) {
    const auto today = services.configs.Today();
    const Note note = Recall(player, *today);
    // Save today's deals, so that the player keeps them for the whole day, even after reaching a higher tour.
    services.players.Remember(player.publicId, note);
    object payload;
    for (const auto& [type, list] : Lists) payload[list] = array();
    for (const auto& [id, pack] : today->packs) {
        const auto list = std::ranges::find(Lists, pack.type, &std::pair<std::string_view, const char*>::first);
        if (list == std::end(Lists) || std::ranges::find(note.once, id) != note.once.end()) continue;
        if (pack.type != "items") payload[list->second].as_array().push_back(object{{"packInfo", pack.json}});
    }
    for (const std::string& id : note.deals) {
        const ShopPack* deal = today->packs.Find(id);
        if (!deal) continue;
        const int32_t* count = note.purchases.Find(id);
        payload["itemPacks"].as_array().push_back(
            object{{"packInfo", deal->json}, {"purchaseCount", count ? *count : 0}});
    }
    const auto tomorrow = std::chrono::floor<std::chrono::days>(services.Now()) + std::chrono::days(1);
    payload["itemPacksValidUntil"] = DateText(tomorrow);
    payload["goldPerGem"] = today->coinsPerGem;
    payload["storeVideos"] = Claims::DescribeVideos(services, player);
    return payload;
}

Reply Shop::BuyPack(Player& player, const Body& body) {
    const auto today = services.configs.Today();
    const Marrowvale::DateTime seenAt = PriceTime(services, body);
    const auto then = services.configs.On(seenAt);
    const std::string id = Get<std::string>(body, "itemID");
    // Look for the pack as the player saw it. If that was before midnight, its price may have been different.
    const ShopPack* pack = then->packs.Find(id);
    if (!pack) pack = today->packs.Find(id);
    if (!pack) return {Codes::NotFound, "There is no such pack"};
    if (!IsInGame(pack->data.Reward, *today))
        return {Codes::PriceChanged, "The content of the pack was removed from the game"};
    if (pack->type == "items") return BuyDeal(player, *pack, seenAt);
    if (pack->type == "gold") return BuyCoins(player, *pack, seenAt);
    if (pack->type == "consumables") return BuyConsumable(player, *pack, seenAt);
    if (pack->type == "skins" && player.inventory.HasSkin(pack->data.Reward.SkinReward()))
        return {Codes::Conflict, "The player already owns the outfit"};
    if (pack->type == "skins" || (pack->type == "bullseyeTickets" && pack->data.BuyInfo.Sku.empty()))
        return Sell(player, pack->data.BuyInfo, pack->data.Reward);
    return {Codes::Conflict, "The pack is sold for real money"};
}

// Takes the price and gives the player the goods. The reply lists both, so that the client can correct its own
// calculation.
Reply Shop::Sell(Player& player, const Metagame::BuyInfo& price, const PackRewardInfo& reward) const {
    if (!player.Pay(price)) return TooPoor;
    player.Earn(reward, services.configs.Today()->SkinsConfig);
    return object{
        {"pack", object{{"buyInfo", Platform::Json::ToJson(price)}, {"reward", Platform::Json::ToJson(reward)}}}};
}

Reply Shop::BuyDeal(Player& player, const ShopPack& pack, Marrowvale::DateTime seenAt) {
    const auto today = services.configs.Today();
    Note note = Recall(player, *today);
    // If the player saw the pack before midnight, it's one of yesterday's deals.
    DealsOfDay& seen = note.former.day == DayOf(seenAt) ? note.former : note;
    auto deal = Metagame::PlayerStoreDeal::FromJson({{"packInfo", pack.json}});
    deal.PurchaseCount = seen.purchases[deal.PackId];
    const std::string item = deal.Reward.ItemReward().first;
    const bool isOnSale = std::ranges::find(seen.deals, pack.data.Id) != seen.deals.end();
    if (!deal.IsAvailable() || !isOnSale) return {Codes::Conflict, "The pack is not for sale"};
    const Metagame::BuyInfo price{.HardCurrency = deal.ItemCost(player.inventory.HasItem(item))};
    const Reply sold = Sell(player, price, deal.IsGift() ? deal.Reward : PackRewardInfo{.Items = {{item, 1}}});
    if (!sold.IsSuccess()) return sold;
    ++seen.purchases[deal.PackId];
    services.players.Remember(player.publicId, note);
    return sold;
}

Reply Shop::BuyCoins(Player& player, const ShopPack& pack, Marrowvale::DateTime seenAt) {
    PackRewardInfo reward = pack.data.Reward;
    reward.SoftCurrency += Bonus(*services.configs.On(seenAt), pack.data.Id, reward.SoftCurrency, seenAt);
    return Sell(player, pack.data.BuyInfo, reward);
}

Reply Shop::BuyConsumable(Player& player, const ShopPack& pack, Marrowvale::DateTime seenAt) {
    const auto then = services.configs.On(seenAt);
    // Ignore the price in gems, which only defines the order of the packs.
    Metagame::BuyInfo price{.SoftCurrency = pack.data.BuyInfo.SoftCurrency};
    if (const auto* discount = FindRunning(then->promotions.discounts, seenAt))
        price.SoftCurrency = Metagame::DiscountedPrice(discount->Discount, price.SoftCurrency);
    PackRewardInfo reward = pack.data.Reward;
    if (const auto* more = FindRunning(then->promotions.getMore, seenAt)) {
        for (const auto& [id, quantity] : pack.data.Reward.Items)
            reward.Items[id] = Mathf::FloorToInt(more->Multiple * static_cast<float>(quantity));
    }
    return Sell(player, price, reward);
}

Reply Shop::ConvertGems(Player& player, const Body& body) {
    const auto coins = Get<int32_t>(body, "coins");
    if (coins < 0) return {Codes::BadRequest, "The price is invalid"};
    const auto paid = player.PayCoins(coins, true, services.configs.Today()->coinsPerGem);
    if (!paid) return TooPoor;
    player.softCurrency += coins;
    return object{{"paid", Platform::Json::ToJson(*paid)}};
}

Reply Shop::ClaimTourReward(Player& player, const Body& body) {
    const auto today = services.configs.Today();
    const std::string tourId = Get<std::string>(body, "tourId");
    auto* progress = player.tours.Find(tourId);
    const auto reward = today->TourConfig.GetTourById(tourId).UnlockReward;
    if (!progress || !reward) return {Codes::Conflict, "The tour has no reward for the player"};
    if (std::exchange(progress->claimReward, true)) return Codes::AlreadyClaimed;
    player.Earn(*reward, today->SkinsConfig);
    return {};
}

Reply Shop::RedeemReceipt(const Player& payer, const Body& body) {
    Player player = payer;
    const std::string sku = Get<std::string>(body, "productSku"), receipt = Get<std::string>(body, "receipt");
    const auto today = services.configs.Today();
    // Paying in a store takes a while, so accept products and bonuses that have ended in the last few minutes.
    const Marrowvale::DateTime now = services.Now(), before = now - MaxRequestAge;
    const auto then = services.configs.On(before);
    const ShopPack* found = FindProduct(*today, sku);
    if (!found) found = FindProduct(*then, sku);
    if (!found) return {Codes::NotFound, "There is no such product"};
    switch (store.Check(player, sku, receipt)) {
        case LocalStore::Answer::Sold: break;
        case LocalStore::Answer::Unknown: return {Codes::PaymentDenied, "The store does not know the purchase"};
        case LocalStore::Answer::NoStore: return {Codes::Maintenance, "There is no store that can check the purchase"};
    }
    // Ignore a receipt that was redeemed before, because clients send it again until they get a reply.
    if (services.database.Run(
            "INSERT OR IGNORE INTO receipts (receipt, player, productSku, redeemedAt) VALUES (?, ?, ?, ?)", receipt,
            player.publicId, sku, services.Now()) == 0) {
        return Codes::AlreadyClaimed;
    }
    store.Finish(player, receipt);
    const ShopPack& pack = *found;
    PackRewardInfo reward = pack.data.Reward;
    if (pack.type == "gems" && !player.firstPurchaseGem) {
        reward.HardCurrency *= 2;
        player.firstPurchaseGem = true;
    } else {
        reward.HardCurrency += std::max(Bonus(*today, pack.data.Id, reward.HardCurrency, now),
                                        Bonus(*then, pack.data.Id, reward.HardCurrency, before));
    }
    player.payer = true;
    player.Earn(reward, today->SkinsConfig);
    services.players.Save(player);
    passes.TakePayment(player, sku);

    Note note = Recall(player, *today);
    constexpr float CentsInADollar = 100.0f;
    note.recharge += std::round(static_cast<float>(pack.data.OriginalValue) / CentsInADollar);
    if (pack.type == "gemPromotions") note.once.push_back(pack.data.Id);
    services.players.Remember(player.publicId, note);
    return object{{"reward", Platform::Json::ToJson(reward)}};
}

Reply Shop::GetPromotions(const Player&, const Body&) { return services.configs.Today()->promotions.json; }

Reply Shop::GetRecharge(const Player& player, const Body&) {
    if (!services.isForDevelopment) return object();  // nobody can pay
    const Note note = Recall(player, *services.configs.Today());
    return object{{"countPrice", Platform::Json::ToJson(note.recharge)},
                  {"receives", Platform::Json::ToJson(note.receivedRecharges)}};
}

Reply Shop::ClaimRecharge(Player& player, const Body& body) {
    const auto target = Get<float>(body, "target");
    // The promotion might have ended while the request was on its way, so also try the one of a few minutes ago.
    Marrowvale::DateTime seenAt = services.Now();
    if (target > Recall(player, *services.configs.On(seenAt)).recharge) seenAt -= MaxRequestAge;
    const auto then = services.configs.On(seenAt);
    const auto& config = then->PlayerRechargePromotionConfig;
    const auto step = std::ranges::find(config.Steps(), target, &Metagame::RechargeStepData::Target);
    Note note = Recall(player, *then);
    if (!config.IsRunning(seenAt) || step == config.Steps().end() || target > note.recharge) {
        return {Codes::Conflict, "The step is not reached"};
    }
    if (std::ranges::find(note.receivedRecharges, target) != note.receivedRecharges.end()) return Codes::AlreadyClaimed;
    note.receivedRecharges.push_back(target);
    const PackRewardInfo reward = player.ReplaceOwnedOutfits(step->Reward);
    player.Earn(reward, then->SkinsConfig);
    services.players.Remember(player.publicId, note);
    return object{{"reward", Platform::Json::ToJson(reward)}, {"playerRecharge", GetRecharge(player, body).payload}};
}

// For development: sets the amount that the player has paid.
Reply Shop::SetRecharge(const Player& player, const Body& body) {
    Note note = Recall(player, *services.configs.Today());
    note.recharge = Get<float>(body, "target");
    services.players.Remember(player.publicId, note);
    return GetRecharge(player, body);
}

// For development: resets all limits on purchases, so that the player can buy everything again.
Reply Shop::RenewOffers(const Player& player, const Body&) {
    Note note = Recall(player, *services.configs.Today());
    note.purchases.clear();
    note.once.clear();
    services.players.Remember(player.publicId, note);
    return {};
}

}  // namespace Backend
