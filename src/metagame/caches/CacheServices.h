#pragma once

#include <functional>
#include <string>

#include "core/config/IRuntimeConfigurationUtil.h"
#include "core/device/Preferences.h"
#include "core/time/ClockUtil.h"
#include "core/util/Localization.h"

namespace Metagame {

// What the caches ask of the program around them. All of it must outlive them.
struct CacheServices {
    const Utils::IClockUtil& Clock;
    Marrowvale::Preferences& Preferences;
    const IRuntimeConfigurationUtil& Configuration;
    const Marrowvale::Localization& Texts;
    std::function<std::string()> DeviceRegion = [] { return std::string(); };  // "GB"
    std::string ApplicationVersion = {};
};

}  // namespace Metagame
