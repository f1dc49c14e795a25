#pragma once

#include <string>

#include "core/device/DeviceProfile.h"
#include "core/tasks/Singleton.h"

namespace Marrowvale {

// Where the player is, as his device says. He may change that while the game is in the background.
class Region : public AutoCreateManager<Region> {
public:
    const std::string& Id() const { return id; }          // "GB"
    const std::string& Locale() const { return locale; }  // "en"
    const std::string& TimeZone() const { return timeZone; }

    void OnPause(bool) override { UpdateInfo(); }

protected:
    void OnManagerCreated() override { UpdateInfo(); }

private:
    void UpdateInfo() {
        const DeviceProfile profile = DeviceProfile::Load(GetEngine().application);
        id = profile.RegionCode;
        locale = profile.LanguageCode;
        timeZone = profile.TimeZone;
    }

    std::string id, locale, timeZone;
};

}  // namespace Marrowvale
