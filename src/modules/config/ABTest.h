#pragma once

#include <memory>
#include <vector>

#include "core/reports/AnalyticsParameters.h"
#include "modules/config/RemoteConfig.h"
#include "platform/data/Fields.h"

namespace Marrowvale {

// The A/B tests in which the player takes part. The remote configuration assigns players to tests. The device stores
// these tests, and includes them in each request for a new remote configuration.
class ABTest {
public:
    struct Test {
        std::string name;
        std::string group;
        int32_t version = 0;  // negative if the player was taken out of the test
        std::string state;

        bool IsFinished() const { return state == "finished"; }
        bool IsTrackable() const { return state != "noanalytics" && !IsFinished() && version > 0; }
        std::string FormatedGroup() const { return group.empty() ? "(undef)" : group; }
        void Burn() { version = version > 0 ? -version : version; }
        std::string ToString() const { return name + ":" + std::to_string(version) + "=" + FormatedGroup(); }

        FIELDS(name, group, version, state)
    };
    using Tests = std::vector<Test>;

    // Stores the player's tests. Implement this to keep them in a place other than the device, such as the player's
    // account.
    class ITestSerializer {
    public:
        virtual ~ITestSerializer() = default;
        virtual void Save(const Tests& tests) = 0;
        virtual Tests Load() = 0;
        virtual void Clear() = 0;
    };
    using Logger = std::function<void(const std::string& eventId, const AnalyticsParameters&)>;

    // By default, stores the tests on the device, and reports only the player's first test to the analytics.
    explicit ABTest(Platform::Engine& engine, std::unique_ptr<ITestSerializer> localStore = {}, Logger logger = {});

    // Returns the tests that the current remote configuration assigns.
    Tests GetTests() const;
    // Keeps the player out of all new tests from now on.
    void DisableNewTests();
    void ResetDisableNewTests();
    void DisableSpecificTest(const std::string& testName);
    // Adds a second store for the tests. If the tests in this store differ from those that the device last saved,
    // requests a new remote configuration.
    void RegisterTestSaver(std::shared_ptr<ITestSerializer> remoteStore);

    // Returns a hash of the tests, which doesn't depend on their order.
    static int32_t CalculateHash(Tests tests);

private:
    void ConfigUpdated();
    void Save(const Tests& tests);
    void UpdateRemoteConfig(const Tests& tests, bool forceUpdate);
    void UpdateAnalytics(const Tests& tests);

    Platform::Engine& engine;
    const std::unique_ptr<ITestSerializer> localStore;
    std::shared_ptr<ITestSerializer> remoteStore;
    const Logger logger;
    bool updateAllowed;
    const Platform::Subscription changes;
};

}  // namespace Marrowvale
