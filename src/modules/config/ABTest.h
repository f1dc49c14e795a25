#pragma once

#include <memory>
#include <vector>

#include "core/reports/AnalyticsParameters.h"
#include "modules/config/RemoteConfig.h"
#include "platform/data/Fields.h"

namespace Marrowvale {

// Which variants of the game this player is shown. The remote configuration hands them out, the device remembers them,
// and the back-end hears of them with every request for a configuration.
class ABTest {
public:
    struct Test {
        std::string name;
        std::string group;
        int32_t version = 0;  // negative: the player was taken out of it
        std::string state;

        bool IsFinished() const { return state == "finished"; }
        bool IsTrackable() const { return state != "noanalytics" && !IsFinished() && version > 0; }
        std::string FormatedGroup() const { return group.empty() ? "(undef)" : group; }
        void Burn() { version = version > 0 ? -version : version; }
        std::string ToString() const { return name + ":" + std::to_string(version) + "=" + FormatedGroup(); }

        FIELDS(name, group, version, state)
    };
    using Tests = std::vector<Test>;

    // Keeps the tests somewhere, such as with the player's account.
    class ITestSerializer {
    public:
        virtual ~ITestSerializer() = default;
        virtual void Save(const Tests& tests) = 0;
        virtual Tests Load() = 0;
        virtual void Clear() = 0;
    };
    using Logger = std::function<void(const std::string& eventId, const AnalyticsParameters&)>;

    // Without its own it keeps the tests on the device, and tells the analytics of the first one.
    explicit ABTest(Platform::Engine& engine, std::unique_ptr<ITestSerializer> localStore = {}, Logger logger = {});

    // Those that the remote configuration hands out now.
    Tests GetTests() const;
    // The player takes part in no test that he does not know yet.
    void DisableNewTests();
    void ResetDisableNewTests();
    void DisableSpecificTest(const std::string& testName);
    // Another store that is kept like the device's, and that counts if it was changed elsewhere.
    void RegisterTestSaver(std::shared_ptr<ITestSerializer> remoteStore);

    // The same for the same tests, in whatever order.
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
