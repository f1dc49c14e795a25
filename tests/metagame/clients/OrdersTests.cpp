#include <deque>
#include <random>

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/probe/AccountText.h"
#include "metagame/clients/probe/Phone.h"
#include "platform/data/DataAsset.h"
#include "tests/backend/BackendFixture.h"
#include "tests/core/logging/LogListener.h"

namespace Metagame {
namespace {

int32_t Setting(const char* variable, int32_t otherwise) {
    const char* value = std::getenv(variable);
    return value ? std::atoi(value) : otherwise;
}

// A player alternates between two devices, and buys, claims and changes random things. Meanwhile, connections break,
// games are killed and the back-end restarts. The device and the back-end must always agree about the account. For a
// longer test, set the environment variable TENNIS_ORDERS=10000. TENNIS_SEED changes the random choices.
class OrdersTest : public Backend::BackendTest {
protected:
    struct Order {
        const char* name;
        std::function<void()> give;
    };

    OrdersTest() {
        Platform::WriteFile(folder / "codes.json", R"({"ONE": {"softCurrency": 7}, "TWO": {"hardCurrency": 5}})");
        TakeDevice(0);
    }

    Phone& Device() { return *devices[current]; }
    CacheCollection& Caches() { return Device().Caches(); }
    Gameplay::IMetagameClient& Connection() { return Device().Session().Services()->connection; }
    int32_t Any(size_t count) {
        return std::uniform_int_distribution<int32_t>(0, static_cast<int32_t>(count) - 1)(random);
    }
    template <class List>
    auto AnyOf(const List& list) {
        return *std::next(list.begin(), Any(list.size()));
    }

    // Switches to another device. The former device runs no frames until the player switches back.
    void TakeDevice(size_t next) {
        current = next;
        if (devices[next]) return;
        const auto home = folder / ("device" + std::to_string(next));
        if (next > 0) std::filesystem::copy(folder / "device0", home, std::filesystem::copy_options::recursive);
        devices[next] = std::make_unique<Phone>(
            Phone::Settings{.port = backend->ConnectorPort(), .configs = configs, .folder = home});
        errors.push_back(Device().Engine().onException.Add([](const std::string& error) { ADD_FAILURE() << error; }));
        Device().Start();
        Settle();
    }

    void Frame() {
        Device().Pass(0.025);
        std::this_thread::sleep_for(std::chrono::microseconds(300));
    }
    bool IsAtRest() {
        return Device().IsReady() && Connection().IsConnected() &&
               Device().Session().Services()->queue.GetQueueSize() == 0 &&
               !Device().Clients().CreateMetagameShopClient()->WaitingForIapResponse();
    }
    // Waits until all earlier requests have been answered. Responses arrive in order, so it's enough to wait for the
    // response to a health check. Returns false if the connection was lost.
    bool HearAll() {
        const auto answer = std::make_shared<std::optional<bool>>();
        Connection().HealthCheck([answer](const auto&) { *answer = true; },
                                 [answer](const auto&, const auto&, const auto&) { *answer = false; });
        while (!answer->has_value() && Device().IsReady()) Frame();
        return answer->value_or(false);
    }
    // Runs frames until the device has no open requests. Checks this several times, because a response can cause
    // another request.
    void Settle() {
        constexpr int Enough = 8, TooMany = 100'000;
        int calm = 0;
        for (int frame = 0; calm < Enough; ++frame) {
            ASSERT_LT(frame, TooMany) << "the device never stops sending requests";
            Frame();
            calm = IsAtRest() && HearAll() ? calm + 1 : 0;
        }
    }

    void Compare(const std::string& when) {
        Settle();
        const std::string before = DescribeAccount(Caches());
        Device().Start();
        Settle();
        ASSERT_EQ(DescribeAccount(Caches()), before) << when << ", after " << History();
    }
    std::string History() const {
        std::string text;
        for (const char* name : done) text.append(text.empty() ? "" : ", ").append(name);
        return text;
    }

    bool HasGems(int32_t gems) { return Caches().PlayerCache.HardCurrency() >= gems; }
    std::unique_ptr<ShopClient> Shop() { return Device().Clients().CreateMetagameShopClient(); }
    std::unique_ptr<PlayerClient> Cards() { return Device().Clients().CreateMetagamePlayerClient(); }

    void BuyCard() {
        const auto deals = Caches().PlayerShopCache.UnlockedShopItems();
        if (deals.empty()) return;
        const PlayerStoreDeal deal = AnyOf(deals);
        const bool isOwned = Caches().PlayerInventoryCache.HasItem(deal.Reward.ItemReward().first);
        if (deal.IsAvailable() && HasGems(deal.ItemCost(isOwned))) Shop()->BuyCardWithId(deal.PackId);
    }
    void Equip() {
        const auto& inventory = Caches().PlayerInventoryCache;
        Cards()->EquipItem(AnyOf(inventory.Inventory()).first, Any(inventory.Decks().size()), "test");
    }
    void Dress() {
        constexpr const char* Outfit = "skin-alma-night";
        const auto& inventory = Caches().PlayerInventoryCache;
        const auto character = inventory.ActiveDeck().TryGetItemInfo(ItemType::Character);
        const bool canWear = inventory.HasSkin(Outfit) && character && character->ItemId == "character-alma";
        Cards()->EquipSkin(canWear && Any(2) ? Outfit : "", inventory.ActiveDeckId());
    }
    void Upgrade() {
        const auto& inventory = Caches().PlayerInventoryCache;
        const auto item = AnyOf(inventory.Inventory()).second;
        if (inventory.IsUpgradeAvailable(*item, Caches().PlayerCache.SoftCurrency()))
            Cards()->UpgradeItem(item->ItemId, {});
    }
    void Watch(const char* tag, IPlayerShopCacheReadonly::StoreAds kind) {
        auto& shop = Caches().PlayerShopCache;
        if (shop.StoreAdsLimitReached(kind)) return;
        shop.IncrementStoreAdsCount(kind);
        Shop()->ClaimCommonReward(tag, {});
    }

    const std::vector<Order> orders = {
        {"gems", [this] { Shop()->BuyItemAtLocation("tennis.gems.1", {}); }},
        {"coins",
         [this] {
             if (HasGems(90)) Shop()->BuyCoinsPackWithId("coins-1");
         }},
        {"strings",
         [this] {
             if (Caches().PlayerCache.SoftCurrency() >= 200) Shop()->BuyConsumableWithId("strings-rookie");
         }},
        {"a card", [this] { BuyCard(); }},
        {"a card", [this] { BuyCard(); }},
        {"an outfit",
         [this] {
             if (HasGems(800) && !Caches().PlayerInventoryCache.HasSkin("skin-alma-night"))
                 Shop()->BuySkinWithId("skin-alma-night", {});
         }},
        {"gems for coins",
         [this] {
             if (HasGems(50))
                 Shop()->ConvertGemsToPayCoins(static_cast<int32_t>(Caches().PlayerCache.SoftCurrency()) + 100);
         }},
        {"an upgrade", [this] { Upgrade(); }},
        {"another card in a team", [this] { Equip(); }},
        {"another outfit", [this] { Dress(); }},
        {"another team", [this] { Cards()->EquipDeck(Any(3)); }},
        {"a team's name", [this] { Cards()->ChangeDeckName(Any(3), "Team " + std::to_string(Any(100))); }},
        {"a picture", [this] { Cards()->ChangeAvatar(Any(2) ? "cat" : "dog"); }},
        {"a video for coins",
         [this] { Watch(ShopClient::CommonRewardsTag_StoreSoftAds, IPlayerShopCacheReadonly::StoreAds::Soft); }},
        {"a video for gems",
         [this] { Watch(ShopClient::CommonRewardsTag_StoreHardAds, IPlayerShopCacheReadonly::StoreAds::Hard); }},
        {"a mail", [this] { Device().Clients().CreateMetagameSupportClient()->ClaimRewards("welcome", {}, {}, {}); }},
        {"a code", [this] { Shop()->ClaimCDKReward(Any(2) ? "ONE" : "TWO", {}); }},
        {"a shop refresh", [this] { Shop()->RefreshShop(); }},
        {"a shop refresh", [this] { Shop()->RefreshShop(); }},
        {"the league", [this] { Device().Clients().CreateMetagameLeaguesClient()->ChangeLeague({}); }},
        {"a lost connection", [this] { Connection().ForceDisconnect(); }},
        {"a lost connection", [this] { Connection().ForceDisconnect(); }},
        {"a killed game", [this] { Device().Start(); }},
        {"the other device", [this] { TakeDevice(1 - current); }},
        {"a restart of the back-end",
         [this] {
             if (Any(4) == 0) Restart();
         }},
        {"the next day", [this] { NextDay(); }},
    };

    void NextDay() {
        if (Any(4) != 0) return;
        Settle();
        Pass(std::chrono::hours(25));
        Device().Start();
    }

    const DownloadableConfigsAsset configs = Platform::LoadDataAsset<DownloadableConfigsAsset>(
        Platform::AssetsFolder() / "metagame/DownloadableConfigs.json");
    const int32_t seed = Setting("TENNIS_SEED", 1);
    std::mt19937 random{static_cast<uint32_t>(seed)};
    std::array<std::unique_ptr<Phone>, 2> devices;
    size_t current = 0;
    std::vector<Platform::Subscription> errors;
    std::deque<const char*> done;  // actions since the last comparison of the device and the back-end
};

TEST_F(OrdersTest, DeviceAndBackEndAgreeAfterRandomOrders) {
    const LogListener silence;
    const int32_t count = Setting("TENNIS_ORDERS", 150);
    for (int32_t number = 1; number <= count && !HasFailure(); ++number) {
        while (!Device().IsReady()) Frame();
        const Order& order = orders.at(static_cast<size_t>(Any(orders.size())));
        done.push_back(order.name);
        order.give();
        // Run only a few frames, so that the next action often begins before this one is finished.
        for (int32_t frames = Any(5); frames > 0; --frames) Frame();
        if (number % 15 != 0 && number != count) continue;
        Compare("order " + std::to_string(number) + " of seed " + std::to_string(seed));
        done.clear();
    }
}

}  // namespace
}  // namespace Metagame
