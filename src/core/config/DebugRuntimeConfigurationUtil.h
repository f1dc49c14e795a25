#pragma once

#include <type_traits>

#include "core/config/IRuntimeConfigurationUtil.h"

namespace Marrowvale {
class Preferences;
}

namespace Utils {

// The configuration of a development build. Testers can change it, and their changes are kept across restarts.
//
//   configuration.Set(configuration.ReachGizmos, true);
class DebugRuntimeConfigurationUtil final : public IRuntimeConfigurationUtil {
public:
    explicit DebugRuntimeConfigurationUtil(Marrowvale::Preferences& preferences);

    bool NewOnboarding = false;
    bool DisableStrongShotTutorial = false;
    bool EnableSequencedTargetHitPractice = false;

    // Changes a member of this configuration, and stores the new value for later runs.
    template <class T>
    void Set(T& value, std::type_identity_t<T> newValue) {
        value = newValue;
        Store(&value);
    }
    // The next three functions enable or disable a feature, no matter what the back-end's configuration says.
    void OverrideEnableSkins(bool enable) { Override("enable_skins", enable); }
    void OverrideEnableTournaments(bool enable) { Override("enable_tournaments", enable); }
    void OverrideEnableBullseye(bool enable) { Override("enable_bullseye", enable); }

    void UpdateRemoteConfiguration(const std::optional<RemoteConfigurationUtil>& configuration) override;
    void UpdateShowAnimationTracker(bool show) override { Set(ShowAnimationTracker, show); }
    void UpdateThrottling(ThrottlingType throttling) override { Set(Throttling, throttling); }
    void UpdateThrottlingMean(float seconds) override { Set(ThrottlingMean, seconds); }
    void UpdateThrottlingVariance(float seconds) override { Set(ThrottlingVariance, seconds); }

private:
    template <class Visitor>
    void VisitStored(Visitor&& visit);
    void Store(const void* value);
    void Override(const char* key, bool enable);
    void ApplyOverrides();

    Marrowvale::Preferences& preferences;
};

}  // namespace Utils
