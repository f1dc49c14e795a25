#pragma once

#include <cstdint>
#include <string>

#include "platform/data/Fields.h"
#include "platform/loop/Application.h"

namespace Marrowvale {

// Describes the phone that the game pretends to run on. The data comes from the resource "DeviceProfile.json", not from
// this machine, so the game behaves as on that phone.
struct DeviceProfile {
    std::string PlatformName = "Android";
    std::string Model;
    std::string Name;
    std::string SystemVersion;
    int32_t SystemSdkInt = 0;
    std::string SystemLanguage;  // such as "English"
    std::string LanguageCode;    // "en"
    std::string RegionCode;      // "GB"
    std::string TimeZone;
    int32_t ScreenWidth = 0;  // pixels
    int32_t ScreenHeight = 0;
    float DotsPerInch = 0.0f;

    static DeviceProfile Load(const Platform::Application& application);

    // Returns false for Android 7.0 (SDK 24), which can't show local notifications.
    bool IsLocalNotificationEnabled() const { return PlatformName != "Android" || SystemSdkInt != 24; }

    FIELDS(PlatformName, Model, Name, SystemVersion, SystemSdkInt, SystemLanguage, LanguageCode, RegionCode, TimeZone,
           ScreenWidth, ScreenHeight, DotsPerInch)
};

}  // namespace Marrowvale
