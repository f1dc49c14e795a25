#pragma once

#include <cstdint>
#include <string>

#include "platform/data/Fields.h"
#include "platform/loop/Application.h"

namespace Marrowvale {

// What the device says of itself. This machine answers as the phone that the resource "DeviceProfile.json" describes,
// so that everything that depends on the device runs as it does there.
struct DeviceProfile {
    std::string PlatformName = "Android";
    std::string Model;
    std::string Name;
    std::string SystemVersion;
    int32_t SystemSdkInt = 0;
    std::string SystemLanguage;  // in words
    std::string LanguageCode;    // "en"
    std::string RegionCode;      // "GB"
    std::string TimeZone;
    int32_t ScreenWidth = 0;  // pixels
    int32_t ScreenHeight = 0;
    float DotsPerInch = 0.0f;

    static DeviceProfile Load(const Platform::Application& application);

    // Android 7.0 fails to show notifications of an app's own.
    bool IsLocalNotificationEnabled() const { return PlatformName != "Android" || SystemSdkInt != 24; }

    FIELDS(PlatformName, Model, Name, SystemVersion, SystemSdkInt, SystemLanguage, LanguageCode, RegionCode, TimeZone,
           ScreenWidth, ScreenHeight, DotsPerInch)
};

}  // namespace Marrowvale
