#pragma once

#include <thread>

#include "metagame/clients/probe/AccountText.h"
#include "metagame/clients/probe/Phone.h"
#include "platform/data/DataAsset.h"
#include "tests/backend/BackendFixture.h"

namespace Metagame {

// Runs simulated phones whose clients talk to a real back-end.
class ClientsTest : public Backend::BackendTest {
protected:
    // Starts the game on the phone with this name, and waits for the player's account. A new name gets a new phone and
    // a new account. A known name gets a phone with the same files as before.
    Phone& Open(const std::string& name, ISocialPlatform* platform = nullptr) {
        phones.push_back(std::make_unique<Phone>(Phone::Settings{
            .port = backend->ConnectorPort(), .configs = configs, .folder = folder / name, .platform = platform}));
        Phone& phone = *phones.back();
        watches.push_back(phone.Engine().onException.Add([](const std::string& error) { ADD_FAILURE() << error; }));
        watches.push_back(phone.Failed.Add([this](const auto& failure) {
            if (expectedFailure == failure.reason) return expectedFailure.reset();
            if (!isBackendAway) ADD_FAILURE() << "login failed: " << failure.code << " " << failure.reason;
        }));
        watches.push_back(phone.Restarted.Add([this] {
            if (!std::exchange(isRefusalExpected, false) && !isRestarting)
                ADD_FAILURE() << "the game restarted because a request was refused";
        }));
        phone.Start();
        EXPECT_TRUE(PassUntil([&] { return phone.IsReady(); }));
        return phone;
    }

    // Runs frames until the condition is true. Returns false if that takes longer than this many seconds on the phones'
    // clocks, and also longer than a minute, because match servers and downloads run on threads of their own.
    bool PassUntil(const std::function<bool()>& condition, double seconds = 10.0) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
        for (double time = 0.0; time < seconds || std::chrono::steady_clock::now() < end; time += Frame) {
            for (const auto& phone : phones) phone->Pass(Frame);
            if (condition()) return true;
            if (backend) backend->Settle();  // waits for the back-end, however slow the machine is
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
        return condition();
    }
    void Pass(double seconds) {
        double time = 0.0;
        PassUntil([&] { return (time += Frame) >= seconds; }, seconds);
    }
    using BackendTest::Pass;

    // Starts an operation and waits for one of its callbacks. Returns an empty string after a success, otherwise the
    // error code, or "refused" if the failure callback gets no code.
    //
    //   EXPECT_EQ(Try([&](auto success, auto failure) { client->ChangeAvatar("cat", success, failure); }), "");
    template <class Operation>
    std::string Try(Operation operation) {
        const auto outcome = std::make_shared<std::optional<std::string>>();
        operation([outcome](const auto&...) { *outcome = ""; },
                  [outcome](const auto&... reason) { *outcome = CodeIn(reason...); });
        EXPECT_TRUE(PassUntil([&] { return outcome->has_value(); })) << "neither callback was called";
        return outcome->value_or("silence");
    }
    // Runs an operation that must succeed, and waits until it has.
    template <class Operation>
    void Do(Operation operation) {
        EXPECT_EQ(Try([&](auto success, auto) { operation(success); }), "");
    }

    // Restarts the game on this phone, which reloads the account from the back-end. Checks that the phone's caches were
    // already up to date before that.
    void ExpectSameAfterRestart(Phone& phone) {
        const std::string before = DescribeAccount(phone.Caches());
        Restart(phone);
        EXPECT_EQ(DescribeAccount(phone.Caches()), before);
    }
    void Restart(Phone& phone) {
        isRestarting = true;
        phone.Start();
        isRestarting = false;
        EXPECT_TRUE(PassUntil([&] { return phone.IsReady(); }));
    }

    // Buys a large pack of gems with simulated money.
    void Enrich(Phone& phone) {
        const auto shop = phone.Clients().CreateMetagameShopClient();
        Do([&](auto done) { shop->BuyItemAtLocation("tennis.gems.5", done); });
    }

    bool isBackendAway = false;      // whether the back-end is down, so that logins may fail
    bool isRefusalExpected = false;  // whether the next refused request is allowed to restart the game

    const DownloadableConfigsAsset configs = Platform::LoadDataAsset<DownloadableConfigsAsset>(
        Platform::AssetsFolder() / "metagame/DownloadableConfigs.json");

    std::optional<std::string> expectedFailure;  // the next login is allowed to fail for this reason

private:
    static constexpr double Frame = 0.002;

    static std::string CodeIn() { return "refused"; }
    static std::string CodeIn(const auto& code, const auto&...) { return code; }

    std::vector<std::unique_ptr<Phone>> phones;
    std::vector<Platform::Subscription> watches;
    bool isRestarting = false;
};

}  // namespace Metagame
