#include "core/device/Region.h"

#include <regex>

#include "core/device/DeviceProfile.h"
#include "platform/loop/Engine.h"

namespace Marrowvale {

void Region::SetDesktopLocale(std::string name) {
    desktopLocale = std::move(name);
    UpdateInfo();
}

void Region::UpdateInfo() {
    const DeviceProfile profile = DeviceProfile::Load(GetEngine().application);
    id = profile.RegionCode;
    locale = profile.LanguageCode;
    timeZone = profile.TimeZone;
    static const std::regex named("([a-z]{2,3})(_([A-Z]{2}))?([.@].*)?");
    std::smatch parts;
    if (!std::regex_match(desktopLocale, parts, named)) return;
    locale = parts[1];
    if (parts[3].matched) id = parts[3];
}

}  // namespace Marrowvale
