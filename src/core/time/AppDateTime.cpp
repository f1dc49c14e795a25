/*
 * Computes the time as a fixed beginning plus the device's uptime, once the offset from the
 * device's clock to the real time is known. Creation restores an offset saved by an earlier run;
 * SyncClock starts both network clocks, and OnFrame polls them until one answers. Before any
 * offset is known, GetUtcNow returns the last valid time.
 */
#include "core/time/AppDateTime.h"

#include "core/config/BuildSettings.h"
#include "core/device/Preferences.h"
#include "core/time/Uptime.h"

namespace Marrowvale {

namespace {

constexpr const char* OffsetKey = "AppDateTimeServerOffset";
constexpr const char* LatestValidTimeKey = "AppDateTime_LatestValidTime";
constexpr const char* IsEnabledKey = "AppDateTime_IsEnabled";
constexpr std::chrono::minutes LastValidTimeThreshold{10};

}  // namespace

DateTime AppDateTime::UtcNow(Platform::Engine& engine) {
    AppDateTime* clock = Instance(engine);
    return clock ? clock->GetUtcNow() : DeviceUtcNow();
}

void AppDateTime::OnManagerCreated() {
    preferences = &Preferences::Of(GetEngine());
    const BuildSettings& settings = BuildSettings::Current();
    ntpClock.emplace(settings.ntpServers);
    httpClock.emplace(GetEngine(), settings.httpDateUrl);
    if (const auto stored = ParseTimeSpan(preferences->GetString(OffsetKey))) Validate(*stored);
}

void AppDateTime::Validate(TimeSpan offset) {
    // With the device at 12:00, an offset of +5 min and 1 h of uptime, this is 11:05; at 3 h of
    // uptime the clock shows 14:05.
    beginning = DeviceUtcNow() + offset - DeviceUptime();
    if (!std::exchange(validated, true)) OnValidationChanged(true);
    SaveLatestValidTime();
}

void AppDateTime::SetIsEnabled(bool value) { preferences->SetInt(IsEnabledKey, value); }

DateTime AppDateTime::GetUtcNow() { return validated ? beginning + DeviceUptime() : LastValidTime(); }

DateTime AppDateTime::LastValidTime() {
    if (!latestValidTime) {
        // Keeping the fallback in latestValidTime is what makes a clock without an offset stand
        // still.
        latestValidTime = ParseDateTime(preferences->GetString(LatestValidTimeKey)).value_or(DeviceUtcNow());
    }
    return *latestValidTime;
}

void AppDateTime::SaveLatestValidTime() {
    if (!validated) return;
    latestValidTime = GetUtcNow();
    preferences->SetString(LatestValidTimeKey, FormatRoundTrip(*latestValidTime));
}

void AppDateTime::SyncClock() {
    waitingClock = true;
    ntpClock->Sync();
    StartRoutine(httpClock->Sync());
}

void AppDateTime::OnFrame() {
    if (waitingClock) {
        const auto fromNtp = ntpClock->Offset();
        // The NTP answer wins if both clocks have one by this frame.
        if (const auto offset = fromNtp ? fromNtp : httpClock->Offset()) {
            waitingClock = false;
            preferences->SetString(OffsetKey, FormatTimeSpan(*offset));
            Validate(*offset);
            preferences->Save();
        }
    }
    // Limits how often the time is stored: after a save at 12:00, the next one here comes just
    // after 12:10.
    if (validated && GetUtcNow() - LastValidTime() > LastValidTimeThreshold) SaveLatestValidTime();
}

void AppDateTime::OnPause(bool paused) {
    if (!paused && !validated) SyncClock();
    SaveLatestValidTime();
}

}  // namespace Marrowvale
