#pragma once

#include <functional>
#include <string>

#include "core/config/IRuntimeConfigurationUtil.h"
#include "core/device/Preferences.h"
#include "core/time/ClockUtil.h"
#include "core/util/Localization.h"

namespace Metagame {

// The services that all caches use. They must outlive the caches.
struct CacheServices {
    const Utils::IClockUtil& Clock;
    Marrowvale::Preferences& Preferences;
    const IRuntimeConfigurationUtil& Configuration;
    const Marrowvale::Localization& Texts;
    std::function<std::string()> DeviceRegion = [] { return std::string(); };  // a country code such as "GB"
    std::string ApplicationVersion = {};
};

}  // namespace Metagame
