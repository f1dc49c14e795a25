#pragma once

#include <optional>

#include "core/tasks/Singleton.h"
#include "core/time/NetworkClocks.h"

namespace Marrowvale {

class Preferences;

// The time that players cannot change: that of the device, put right by a network source and remembered over runs. As
// long as no source has ever answered, it stands still at the last time that was known to be right.
class AppDateTime : public AutoCreateManager<AppDateTime> {
public:
    static DateTime UtcNow(Platform::Engine& engine);

    // Always. What is set is only remembered.
    bool IsEnabled() const { return true; }
    void SetIsEnabled(bool value);

    // Whether the time is right.
    bool Validated() const { return validated; }
    Platform::Event<bool> OnValidationChanged;

    DateTime GetUtcNow();
    DateTime LastValidTime();
    // Asks the sources anew. The first answer counts.
    void SyncClock();
    // Has another web server tell the date than the settings say. To be called before the clock's first frame.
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
    DateTime beginning;  // of the device's uptime, which goes on evenly when the device's clock is set
    bool waitingClock = false;
    bool validated = false;
    std::optional<DateTime> latestValidTime;
};

}  // namespace Marrowvale
