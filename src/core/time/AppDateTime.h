#pragma once

#include <optional>

#include "core/tasks/Singleton.h"
#include "core/time/NetworkClocks.h"

namespace Marrowvale {

class Preferences;

// The real time, which players can't change by setting their device's clock. Network sources provide the difference
// between the two clocks, which is stored for later runs. Until a source has answered for the first time, the clock
// stands still at the last valid time.
class AppDateTime : public AutoCreateManager<AppDateTime> {
public:
    static DateTime UtcNow(Platform::Engine& engine);

    // The clock is always enabled; SetIsEnabled only stores the value.
    bool IsEnabled() const { return true; }
    void SetIsEnabled(bool value);

    // Returns true once a network source has provided the time, in this run or an earlier one.
    bool Validated() const { return validated; }
    Platform::Event<bool> OnValidationChanged;

    DateTime GetUtcNow();
    DateTime LastValidTime();
    // Asks all sources for the time again, and uses the first answer.
    void SyncClock();
    // Replaces the web server from the build settings that provides the date. Call this before the clock's first frame.
    void UseServer(const std::string& httpDateUrl) { httpClock.emplace(GetEngine(), httpDateUrl); }

    void OnStart() override { SyncClock(); }
    void OnFrame() override;
    void OnPause(bool paused) override;

protected:
    void OnManagerCreated() override;

private:
    void Validate(TimeSpan offset);
    void SaveLatestValidTime();

    Preferences* preferences = nullptr;
    std::optional<Ntp::NtpClock> ntpClock;
    std::optional<Ntp::HTTPClock> httpClock;
    // The real time at which the device was turned on. The current time is calculated from it and the uptime, so that
    // changes of the device's clock have no effect.
    DateTime beginning;
    bool waitingClock = false;
    bool validated = false;
    std::optional<DateTime> latestValidTime;
};

}  // namespace Marrowvale
