/*
 * These tests buy gems and an outfit while connections break, games are killed, devices change or
 * the back-end restarts, and check that each purchase is paid for and received at most once. A
 * simulated player is advanced in small steps on the test's thread, while breaking connections run
 * on a network thread. Each connection fails at a different request, so together they cover the
 * whole purchase. At the end, the games restart and the gems and coins are compared with the
 * payments in the back-end's database.
 */
#include <set>

#include "backend/storage/Script.h"
#include "metagame/caches/CacheCollection.h"
#include "tests/app/BreakingLine.h"
#include "tests/metagame/clients/ClientsTest.h"

namespace Metagame {
namespace {

using App::BreakingLine;

constexpr int32_t GemsAtFirst = 60, GemsOfToday = 10, GemsBought = 200;  // 100 gems, doubled for the first purchase
// A shopper who paid once ends with 60 + 10 + 200 = 270 gems and 500 + 1,000 = 1,500 coins; one
// who didn't pay ends with 70 gems and 500 coins.
constexpr int32_t CoinsAtFirst = 500, CoinsForBuying = 1000;

// Simulates a player who buys gems with a double tap, which must count only once. Then the player claims the daily gift
// and the gift for the purchase. After a restart or reconnection, the player claims the gifts that are still missing.
class Shopper {
public:
    Shopper(Phone::Settings settings, double patience) : patience(patience), folder(settings.folder) {
        // The phone is created here and not in the initializer list, because `phone` is declared
        // before `folder`: moving the settings there would happen before the folder has been
        // copied from them.
        phone = std::make_unique<Phone>(std::move(settings));
        phone->Start();
    }

    void Pass(double seconds) {
        phone->Pass(seconds);
        // While the game isn't ready, a claim may have been lost, so the shopper forgets what they
        // asked for and asks again later.
        if (!phone->IsReady()) return asked.clear();
        if ((patience -= seconds) > 0.0) return;
        // Gifts are taken only from the step after the taps, and only once the shop no longer
        // waits for a response.
        if (hasTapped && !IsWaiting()) TakeGifts();
        // The flag belongs to the shopper and not to the phone, so a shopper whose phone is
        // replaced never taps again. A purchase must then be completed from what was saved.
        if (std::exchange(hasTapped, true)) return;
        const auto shop = phone->Clients().CreateMetagameShopClient();
        shop->BuyItemAtLocation("tennis.gems.1", {});
        shop->BuyItemAtLocation("tennis.gems.1", {});
    }
    // This doesn't prove a payment: a shopper whose game was killed before paying also ends up
    // here. Readiness is tested before the caches are read.
    bool HasBought() const { return hasTapped && phone->IsReady() && !IsWaiting() && !HasGifts(); }
    bool IsWaiting() const { return phone->Clients().CreateMetagameShopClient()->WaitingForIapResponse(); }
    int32_t Gems() const { return phone->Caches().PlayerCache.HardCurrency(); }
    int64_t Coins() const { return phone->Caches().PlayerCache.SoftCurrency(); }
    const std::string& PublicId() const { return phone->Caches().PlayerCache.PublicId(); }

    std::unique_ptr<Phone> phone;
    double patience;  // seconds until the player buys
    // This stays the folder of the first device, even after `phone` has been replaced.
    const std::filesystem::path folder;

private:
    bool HasGiftOfToday() const { return phone->Caches().PassCardCache.LoginPassCard().ReceivedRewards.empty(); }
    bool HasGiftForBuying() const { return phone->Caches().PlayerRechargePromotionCache.HasRewardAvailable(); }
    bool HasGifts() const { return HasGiftOfToday() || HasGiftForBuying(); }
    void TakeGifts() {
        // `insert` succeeds only the first time, so a gift isn't claimed again in each step while
        // the reply is on its way.
        if (HasGiftOfToday() && asked.insert("today").second) {
            phone->Clients().CreatePlayerPassCardClient()->Claim(PassCardType::LOGIN, "Tour1", 1, "base", {});
        }
        if (HasGiftForBuying() && asked.insert("buying").second)
            phone->Clients().CreateMetagameShopClient()->ClaimPlayerRechargeReward(1.0f, {});
    }

    bool hasTapped = false;
    std::set<std::string> asked;  // gifts claimed since the game started
};

// A player with 1,000 gems who buys an outfit while the connection breaks. If they don't have the outfit after a
// restart, they buy it again.
class Dresser {
public:
    explicit Dresser(Phone::Settings settings) : phone(std::move(settings)) { phone.Start(); }

    void Pass(double seconds) {
        phone.Pass(seconds);
        if (!phone.IsReady() || isBuying || IsDressed()) return;
        // The flag is set before the call, so a callback that came at once would still clear it.
        isBuying = true;
        phone.Clients().CreateMetagameShopClient()->BuySkinWithId(Outfit, [this] { isBuying = false; });
    }
    bool IsDressed() {
        return phone.IsReady() && !isBuying && phone.Caches().PlayerInventoryCache.GetEquippedSkinId() == Outfit;
    }
    int32_t Gems() { return phone.Caches().PlayerCache.HardCurrency(); }

    static constexpr const char* Outfit = "skin-alma-night";  // costs 800 gems
    Phone phone;

private:
    bool isBuying = false;
    // If the response is lost, the callback may not come, so a restart also ends the attempt. The
    // subscription is declared after `phone` and is therefore removed before the phone is
    // destroyed.
    const Platform::Subscription restarts = phone.Restarted.Add([this] { isBuying = false; });
};

class PurchaseTest : public Backend::BackendTest {
protected:
    // The name decides whose saved data the phone uses, and the port decides whether it connects
    // directly or through a breaking line.
    Phone::Settings SettingsOf(const std::string& name, uint16_t port) const {
        return {.port = port, .configs = configs, .folder = folder / name};
    }
    Shopper& Add(const std::string& name, uint16_t port, double patience = 0.0) {
        shoppers.push_back(std::make_unique<Shopper>(SettingsOf(name, port), patience));
        return *shoppers.back();
    }
    // Adds shoppers whose connections break at different moments. For each request that a game sends until the purchase
    // is complete, one shopper loses the response. For every third request, another shopper loses the request itself.
    void AddOneForEachRequest() {
        // Line i and shopper i belong together, and the shopper's folder is named i + 1. The tests
        // below rely on this.
        const auto add = [this](int request, BreakingLine::Loss loss) {
            lines.push_back(std::make_unique<BreakingLine>(io, backend->ConnectorPort(), request, loss));
            Add(std::to_string(lines.size()), lines.back()->Port());
        };
        // Lose responses more often than requests, because lost responses are harder to handle: the back-end has
        // executed the request, but the device doesn't know.
        for (int request = 2; request < MostRequests; request += 3) add(request, BreakingLine::Loss::Request);
        // The loop above adds 9 shoppers, for requests 2, 5, ... 26, and this one adds 28, so
        // there are 37. The line for request 28 must come last, because a test expects the last
        // line not to break.
        for (int request = 1; request <= MostRequests; ++request) add(request, BreakingLine::Loss::Answer);
        // The thread starts only after the lines exist, because `run` returns at once if there is
        // no work.
        network = std::jthread([this] { io.run(); });
    }

    // Each round advances the games by 25 ms but sleeps for only 1 ms, so they can run faster than
    // real time. `meanwhile` runs between rounds on the same thread, so it may replace phones. The
    // limit of 90 seconds is real time.
    void PassUntil(const std::function<bool(Shopper&)>& isDone, const std::function<void()>& meanwhile = [] {}) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(90);
        const auto areDone = [&] { return std::ranges::all_of(shoppers, [&](auto& one) { return isDone(*one); }); };
        while (!areDone() && std::chrono::steady_clock::now() < end) {
            for (const auto& shopper : shoppers) shopper->Pass(0.025);
            meanwhile();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_TRUE(areDone());
    }

    // Restarts all games. Then checks that each player has exactly what they paid for, and that no purchase is
    // unfinished.
    void ExpectAllReceivedWhatTheyPaid(bool haveAllPaid) {
        std::map<std::string, int> paid;
        // Payments are counted before the restart, so gems credited for any later payment would
        // show up as a surplus.
        for (const auto& shopper : shoppers) paid[shopper->PublicId()] = CountPayments(shopper->PublicId());
        for (const auto& shopper : shoppers) shopper->phone->Start();
        PassUntil([&](Shopper& shopper) {
            // The cheap checks come first, so the database is queried only for shoppers whose gems
            // are already right.
            return shopper.phone->IsReady() &&
                   shopper.Gems() == GemsAtFirst + GemsOfToday + GemsBought * paid[shopper.PublicId()] &&
                   CountUnfinished(shopper.PublicId()) == 0 && shopper.HasBought();
        });
        for (size_t i = 0; i < shoppers.size(); ++i) {
            const int count = paid[shoppers[i]->PublicId()];
            // The double tap must not lead to a second payment.
            EXPECT_LE(count, 1) << "shopper " << i;
            if (haveAllPaid) {
                EXPECT_EQ(count, 1) << "shopper " << i;
            }
            EXPECT_EQ(shoppers[i]->Gems(), GemsAtFirst + GemsOfToday + GemsBought * count) << "shopper " << i;
            EXPECT_EQ(shoppers[i]->Coins(), CoinsAtFirst + CoinsForBuying * count) << "shopper " << i;
        }
        // Without this, the destructor of `network` could wait forever, since joining the thread
        // doesn't end `run`.
        io.stop();
    }

    int Count(const std::string& sql) const {
        sqlite3* file = nullptr;
        sqlite3_open((folder / "backend.db").c_str(), &file);
        // The back-end may be writing to the same file, so a query waits up to 30 seconds for the
        // lock.
        sqlite3_busy_timeout(file, 30000);
        // If the query fails, the count stays -1, so `CountUnfinished` doesn't mistake a failure
        // for 0.
        int count = -1;
        const auto take = [](void* result, int, char** columns, char**) {
            *static_cast<int*>(result) = std::atoi(columns[0]);
            return 0;
        };
        sqlite3_exec(file, sql.c_str(), take, &count, nullptr);
        sqlite3_close(file);
        return count;
    }
    int CountUnfinished(const std::string& publicId) const {
        return Count(
            "SELECT count(*) FROM notes, json_each(content, '$.unfinished') WHERE topic = 'store' AND player = '" +
            publicId + "'");
    }
    // Counts the player's payments, including those that the back-end hasn't credited yet.
    int CountPayments(const std::string& publicId) const {
        // `UNION` removes duplicates: a receipt that is already credited but still listed as
        // unfinished counts once.
        return Count("SELECT count(*) FROM (SELECT receipt FROM receipts WHERE player = '" + publicId +
                     "' UNION SELECT json_extract(value, '$.receipt') FROM notes, json_each(content, '$.unfinished') "
                     "WHERE topic = 'store' AND player = '" +
                     publicId + "')");
    }

    static constexpr int MostRequests = 28;
    const DownloadableConfigsAsset configs = Platform::LoadDataAsset<DownloadableConfigsAsset>(
        Platform::AssetsFolder() / "metagame/DownloadableConfigs.json");
    boost::asio::io_context io;
    std::vector<std::unique_ptr<BreakingLine>> lines;
    std::vector<std::unique_ptr<Shopper>> shoppers;
    // Declared last, so the thread is joined before the shoppers, the lines and `io` are
    // destroyed.
    std::jthread network;
};

TEST_F(PurchaseTest, CompletesWhereverTheConnectionBreaks) {
    AddOneForEachRequest();
    PassUntil(&Shopper::HasBought);
    // The first line must break and the last must not. Otherwise the test would either break
    // nothing or miss the later requests.
    EXPECT_TRUE(lines.front()->HasBroken());
    EXPECT_FALSE(lines.back()->HasBroken()) << "the game sends more than MostRequests requests";
    // Players must receive their purchases without a restart of the game.
    for (size_t i = 0; i < shoppers.size(); ++i) {
        EXPECT_EQ(shoppers[i]->Gems(), GemsAtFirst + GemsOfToday + GemsBought) << "shopper " << i;
        EXPECT_EQ(shoppers[i]->Coins(), CoinsAtFirst + CoinsForBuying) << "shopper " << i;
    }
    ExpectAllReceivedWhatTheyPaid(true);
}

TEST_F(PurchaseTest, CompletesAtTheNextStartWhereverTheGameIsKilled) {
    AddOneForEachRequest();
    std::vector<bool> wereKilled(lines.size());
    PassUntil(&Shopper::HasBought, [&] {
        for (size_t i = 0; i < lines.size(); ++i) {
            if (!lines[i]->HasBroken() || wereKilled[i]) continue;
            wereKilled[i] = true;
            // The new game starts from the same folder, as after a kill, but connects directly, so
            // nothing breaks a second time.
            shoppers[i]->phone = std::make_unique<Phone>(SettingsOf(std::to_string(i + 1), backend->ConnectorPort()));
            shoppers[i]->phone->Start();
        }
    });
    // A game may be killed before the payment, and its shopper doesn't tap again, so some may not
    // have paid.
    ExpectAllReceivedWhatTheyPaid(false);
}

// When the first device loses its connection, the player continues on a second device.
TEST_F(PurchaseTest, IsCreditedOnlyOnceAcrossTwoDevices) {
    AddOneForEachRequest();
    const size_t first = lines.size();
    std::vector<bool> haveOther(first);
    PassUntil(&Shopper::HasBought, [&] {
        for (size_t i = 0; i < first; ++i) {
            if (!lines[i]->HasBroken() || haveOther[i] || !shoppers[i]->phone->IsReady()) continue;
            haveOther[i] = true;
            const std::string name = std::to_string(i + 1) + " other";
            // The copy makes the second device the same player with the same saved state. It is
            // made before the first phone is replaced.
            std::filesystem::copy(shoppers[i]->folder, folder / name, std::filesystem::copy_options::recursive);
            shoppers[i]->phone = std::make_unique<Phone>(SettingsOf(name, backend->ConnectorPort()));
            shoppers[i]->phone->Start();
        }
    });
    ExpectAllReceivedWhatTheyPaid(false);
}

// The back-end restarts while each shopper is at a different step of the purchase.
TEST_F(PurchaseTest, CompletesAfterTheBackEndRestarts) {
    constexpr int Steps = 30;
    for (int i = 0; i < Steps; ++i) Add(std::to_string(i), backend->ConnectorPort(), 0.01 * i);
    // The last shopper starts with 0.29 seconds of patience and falls below 0.15 after six steps.
    // If all became ready together, about half have tapped by then and the others tap after the
    // restart.
    const double last = 0.005 * Steps;
    bool hasRestarted = false;
    PassUntil(&Shopper::HasBought, [&] {
        if (hasRestarted || !shoppers.back()->phone->IsReady() || shoppers.back()->patience > last) return;
        hasRestarted = true;
        Restart();
    });
    // Without this check, the test could pass although the restart never took place.
    EXPECT_TRUE(hasRestarted);
    ExpectAllReceivedWhatTheyPaid(true);
}

TEST_F(PurchaseTest, OutfitIsPaidOnceWhereverTheConnectionBreaks) {
    std::vector<std::unique_ptr<Dresser>> dressers;
    const auto passUntil = [&](const std::function<bool(Dresser&)>& isDone) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        const auto areDone = [&] { return std::ranges::all_of(dressers, [&](auto& one) { return isDone(*one); }); };
        while (!areDone() && std::chrono::steady_clock::now() < end) {
            for (const auto& dresser : dressers) dresser->Pass(0.025);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_TRUE(areDone());
    };
    for (int request = 1; request <= MostRequests; ++request) {
        // Each account is created over an unbroken connection. The phone is gone at the end of the
        // round, but its folder remains for the dresser of the same number.
        Phone newcomer(SettingsOf(std::to_string(request), backend->ConnectorPort()));
        newcomer.Start();
        while (!newcomer.IsReady()) newcomer.Pass(0.002);
    }
    // No phone is running now, so the dressers load the new balance when they start.
    Backend::RunScript(folder / ".", "UPDATE players SET hardCurrency = 1000");
    for (int request = 1; request <= MostRequests; ++request) {
        // Requests 3, 6, ... 27 are lost themselves; for the others, the response is lost.
        const auto loss = request % 3 == 0 ? BreakingLine::Loss::Request : BreakingLine::Loss::Answer;
        lines.push_back(std::make_unique<BreakingLine>(io, backend->ConnectorPort(), request, loss));
        dressers.push_back(std::make_unique<Dresser>(SettingsOf(std::to_string(request), lines.back()->Port())));
    }
    network = std::jthread([this] { io.run(); });

    // One payment leaves 1,000 - 800 = 200 gems, so an outfit received for free would fail as
    // well.
    const auto isRight = [](Dresser& dresser) { return dresser.IsDressed() && dresser.Gems() == 200; };
    passUntil(isRight);
    EXPECT_TRUE(lines.front()->HasBroken());
    EXPECT_FALSE(lines.back()->HasBroken()) << "the game sends more than MostRequests requests";
    // The same check must hold after a restart, when the games load their state again.
    for (const auto& dresser : dressers) dresser->phone.Start();
    passUntil(isRight);
    io.stop();
}

}  // namespace
}  // namespace Metagame
