#include "metagame/clients/shop/Purchases.h"
#include "tests/metagame/clients/ClientsTest.h"

namespace Metagame {
namespace {

// A fake store that returns the same receipt for every purchase. Unlike the LocalStore, it doesn't list unfinished
// purchases.
class PlainStore final : public IStore {
public:
    explicit PlainStore(std::string receipt) : receipt(std::move(receipt)) {}

    void LoadProducts(const std::vector<std::string>&, std::function<void(const Prices&)> loaded) override {
        loaded({});
    }
    void Buy(const std::string&, std::function<void(const std::string&)> success, std::function<void()>,
             std::function<void(const std::string&)>) override {
        success(receipt);
    }

private:
    const std::string receipt;
};

class ReceiptTest : public ClientsTest {
protected:
    static constexpr const char* Product = "tennis.gems.1";
    static constexpr int32_t AtFirst = 60, Bought = 200;

    bool BuyGems(const std::string& receipt) {
        PlainStore store(receipt);
        Purchases purchases(phone.Session().Services(), store);
        std::optional<bool> hasSucceeded;
        purchases.Buy(Product, [&](const auto&) { hasSucceeded = true; }, [&] { hasSucceeded = false; }, {});
        constexpr double TimeOfAllRetries = 60.0;
        EXPECT_TRUE(PassUntil([&] { return hasSucceeded.has_value(); }, TimeOfAllRetries));
        return hasSucceeded.value_or(false);
    }
    // Restarts the game, and returns how many receipts the game then sends to the back-end.
    int RestartAndCountReceipts() {
        isRefusalExpected = true;
        phone.Start();
        int count = 0;
        const auto requests = phone.Session().Services()->queue.OnRequestExecuted.Add(
            [&](const ClientQueueRequest& request) { count += request.Route.ends_with(".redeemReceipt"); });
        EXPECT_TRUE(PassUntil([&] { return phone.IsReady(); }));
        Pass(1.0);
        return count;
    }
    int32_t CountGems() { return phone.Caches().PlayerCache.HardCurrency(); }

    Phone& phone = Open("ann");
};

TEST_F(ReceiptTest, IsForgottenOnceTheStoreHasRefusedIt) {
    EXPECT_FALSE(BuyGems("forged"));
    EXPECT_EQ(RestartAndCountReceipts(), 0);
    EXPECT_EQ(CountGems(), AtFirst);
}

TEST_F(ReceiptTest, IsShownAgainAtTheNextStartWhenTheStoreCouldNotBeAsked) {
    std::string receipt;
    LocalStore store(phone.Session().Services());
    store.Buy(Product, [&](const std::string& paid) { receipt = paid; }, {}, {});
    ASSERT_TRUE(PassUntil([&] { return !receipt.empty(); }));
    Backend::RunScript(folder.path, "DELETE FROM notes WHERE topic = 'store'");  // the list of unfinished purchases

    isForDevelopment = false;
    BackendTest::Restart();
    EXPECT_FALSE(BuyGems(receipt));
    isForDevelopment = true;
    BackendTest::Restart();
    EXPECT_EQ(RestartAndCountReceipts(), 1);
    EXPECT_EQ(CountGems(), AtFirst + Bought);
    EXPECT_EQ(RestartAndCountReceipts(), 0);
}

}  // namespace
}  // namespace Metagame
