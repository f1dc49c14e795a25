#pragma once

#include <memory>
#include <vector>

#include "core/reports/AnalyticsParameters.h"
#include "modules/config/RemoteConfig.h"
#include "platform/data/Fields.h"

namespace Marrowvale {

// The A/B tests that the player takes part in. The remote configuration assigns them, the device stores them, and every
// request for a configuration lists them.
class ABTest {
public:
    struct Test {
        std::string name;
        std::string group;
        int32_t version = 0;  // negative if the player was removed from the test
        std::string state;

        bool IsFinished() const { return state == "finished"; }
        bool IsTrackable() const { return state != "noanalytics" && !IsFinished() && version > 0; }
        std::string FormatedGroup() const { return group.empty() ? "(undef)" : group; }
        void Burn() { version = version > 0 ? -version : version; }
        std::string ToString() const { return name + ":" + std::to_string(version) + "=" + FormatedGroup(); }

        FIELDS(name, group, version, state)
    };
    using Tests = std::vector<Test>;

    // Saves and loads the tests, for example with the player's account.
    class ITestSerializer {
    public:
        virtual ~ITestSerializer() = default;
        virtual void Save(const Tests& tests) = 0;
        virtual Tests Load() = 0;
        virtual void Clear() = 0;
    };
    using Logger = std::function<void(const std::string& eventId, const AnalyticsParameters&)>;

    // By default, the tests are stored on the device, and the first participation is reported to the analytics.
    explicit ABTest(Platform::Engine& engine, std::unique_ptr<ITestSerializer> localStore = {}, Logger logger = {});

    // Returns the tests that the current remote configuration assigns.
    Tests GetTests() const;
    // Keeps the player out of all tests that they aren't in yet.
    void DisableNewTests();
    void ResetDisableNewTests();
    void DisableSpecificTest(const std::string& testName);
    // Adds a second store, in which every change is saved, too. If its tests have changed since the last save, requests
    // a new remote configuration with them.
    void RegisterTestSaver(std::shared_ptr<ITestSerializer> remoteStore);

    // Returns the same hash for the same tests in any order.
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
