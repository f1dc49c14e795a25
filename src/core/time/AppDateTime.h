#pragma once

#include <optional>

#include "core/tasks/Singleton.h"
#include "core/time/NetworkClocks.h"

namespace Marrowvale {

class Preferences;

// A clock that shows the real time, even if the player has changed the device's clock. It gets the time from the
// network. Before the first answer from there, the clock stands still at the device's time.
class AppDateTime : public AutoCreateManager<AppDateTime> {
public:
    static DateTime UtcNow(Platform::Engine& engine);

    // Always returns true. SetIsEnabled only stores its value.
    bool IsEnabled() const { return true; }
    void SetIsEnabled(bool value);

    // Returns true if a network source has provided the time, in this run or in an earlier one.
    bool Validated() const { return validated; }
    Platform::Event<bool> OnValidationChanged;

    DateTime GetUtcNow();
    DateTime LastValidTime();
    // Asks all network sources for the time again, and uses the first answer.
    void SyncClock();
    // Sets the web server that provides the time, instead of the one in the build settings. Call this before the
    // clock's first frame.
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
    // The real time at which the device was turned on. The current time is this plus the device's uptime, so changing
    // the device's clock has no effect.
    DateTime beginning;
    bool waitingClock = false;
    bool validated = false;
    std::optional<DateTime> latestValidTime;
};

}  // namespace Marrowvale
