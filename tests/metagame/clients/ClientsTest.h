#pragma once

#include <thread>

#include "metagame/clients/probe/AccountText.h"
#include "metagame/clients/probe/Phone.h"
#include "platform/data/DataAsset.h"
#include "tests/backend/BackendFixture.h"

namespace Metagame {

// Phones whose clients ask a real back-end.
class ClientsTest : public Backend::BackendTest {
protected:
    // Somebody who comes in, for the first time unless there was one of that name.
    Phone& Open(const std::string& name, ISocialPlatform* platform = nullptr) {
        phones.push_back(std::make_unique<Phone>(Phone::Settings{
            .port = backend->ConnectorPort(), .configs = configs, .folder = folder / name, .platform = platform}));
        Phone& phone = *phones.back();
        watches.push_back(phone.Engine().onException.Add([](const std::string& error) { ADD_FAILURE() << error; }));
        watches.push_back(phone.Failed.Add([this](const auto& failure) {
            if (expectedFailure == failure.reason) return expectedFailure.reset();
            if (!isBackendAway) ADD_FAILURE() << "not let in: " << failure.code << " " << failure.reason;
        }));
        watches.push_back(phone.Restarted.Add([this] {
            if (!std::exchange(isRefusalExpected, false) && !isRestarting)
                ADD_FAILURE() << "a request was refused that the game relied on";
        }));
        phone.Start();
        EXPECT_TRUE(PassUntil([&] { return phone.IsReady(); }));
        return phone;
    }

    bool PassUntil(const std::function<bool()>& condition, double seconds = 10.0) {
        for (double time = 0.0; time < seconds; time += Frame) {
            for (const auto& phone : phones) phone->Pass(Frame);
            if (condition()) return true;
            if (backend) backend->Settle();  // however busy the machine is
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
        return condition();
    }
    void Pass(double seconds) {
        PassUntil([] { return false; }, seconds);
    }
    using BackendTest::Pass;

    // Has an operation make its request, and waits for one of its callbacks. Empty after a success, else the code of
    // the failure, or "refused" where no code is told.
    //
    //   EXPECT_EQ(Try([&](auto success, auto failure) { client->ChangeAvatar("cat", success, failure); }), "");
    template <class Operation>
    std::string Try(Operation operation) {
        const auto outcome = std::make_shared<std::optional<std::string>>();
        operation([outcome](const auto&...) { *outcome = ""; },
                  [outcome](const auto&... reason) { *outcome = CodeIn(reason...); });
        EXPECT_TRUE(PassUntil([&] { return outcome->has_value(); })) << "no answer";
        return outcome->value_or("silence");
    }
    // The same for one that has to succeed.
    template <class Operation>
    void Do(Operation operation) {
        EXPECT_EQ(Try([&](auto success, auto) { operation(success); }), "");
    }

    // What the phone has made of its requests is what the back-end tells at a fresh start.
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

    // Somebody has spent money.
    void Enrich(Phone& phone) {
        const auto shop = phone.Clients().CreateMetagameShopClient();
        Do([&](auto done) { shop->BuyItemAtLocation("tennis.gems.5", done); });
    }

    bool isBackendAway = false;      // nobody can be let in
    bool isRefusalExpected = false;  // after which a game begins anew, once

    const DownloadableConfigsAsset configs = Platform::LoadDataAsset<DownloadableConfigsAsset>(
        Platform::AssetsFolder() / "metagame/DownloadableConfigs.json");

    std::optional<std::string> expectedFailure;  // the reason why somebody is not let in, once

private:
    static constexpr double Frame = 0.002;

    static std::string CodeIn() { return "refused"; }
    static std::string CodeIn(const auto& code, const auto&...) { return code; }

    std::vector<std::unique_ptr<Phone>> phones;
    std::vector<Platform::Subscription> watches;
    bool isRestarting = false;
};

}  // namespace Metagame
