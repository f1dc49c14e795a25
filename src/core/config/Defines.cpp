#include "core/config/Defines.h"

#include <malloc.h>

#include "core/config/BuildSettings.h"
#include "core/device/Preferences.h"

namespace Marrowvale::Defines {

namespace {

constexpr const char* ChallengeNotificationsEnabledKey = "ChallengeNotificationsEnabled";

}  // namespace

std::string termsOfServiceURL() { return BuildSettings::Current().webHost + "/dovrekin/terms_of_service.html"; }
std::string privacyPoliceURL() { return BuildSettings::Current().webHost + "/dovrekin/privacy_policy.html"; }
std::string ReplayShareUrl() { return BuildSettings::Current().webHost + "/dovrekin/replay.html"; }

int64_t GetTotalMemoryMB() {
    const auto memory = mallinfo2();
    return static_cast<int64_t>((memory.uordblks + memory.hblkhd) / 1024 / 1024);
}

bool CheckUnloadUnusedAssets() {
    if (GetTotalMemoryMB() <= 399) return false;
    malloc_trim(0);
    return true;
}

bool ChallengeNotificationsEnabled(const Preferences& preferences) {
    return preferences.GetInt(ChallengeNotificationsEnabledKey, 1) != 0;
}

void SetChallengeNotificationsEnabled(Preferences& preferences, bool enabled) {
    if (enabled == ChallengeNotificationsEnabled(preferences)) return;
    preferences.SetInt(ChallengeNotificationsEnabledKey, enabled);
    preferences.Save();
}

}  // namespace Marrowvale::Defines
