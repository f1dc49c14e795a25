#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/tasks/Singleton.h"
#include "platform/data/Files.h"
#include "tests/core/PassUntil.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/core/TestSettings.h"

// Runs the program on a new device that has no stored data yet.
class DeviceTest : public testing::Test {
protected:
    DeviceTest() {
        UseTestSettings();
        engine.application.shippedPath = folder / "shipped";
        engine.application.dataPath = folder / "data";
        engine.application.temporaryCachePath = folder / "cache";
        Platform::WriteFile(folder / "shipped/resources/DeviceProfile.json",
                            R"({"PlatformName": "Android", "Model": "Phone", "Name": "Phone", "SystemVersion": "13",
                                "SystemSdkInt": 33, "SystemLanguage": "German", "LanguageCode": "de", "RegionCode": "AT",
                                "TimeZone": "Europe/Vienna", "ScreenWidth": 1080, "ScreenHeight": 2160,
                                "DotsPerInch": 420.0})");
    }

    // Runs frames until the condition is true. Returns false if that takes too long.
    template <class Condition>
    bool Until(Condition condition) {
        return PassUntil(engine, condition);
    }

    TemporaryFolder folder;
    Platform::Engine engine;
};
