#pragma once

#include <functional>
#include <string>
#include <vector>

#include "modules/config/RemoteConfig.h"
#include "platform/data/Fields.h"

namespace Marrowvale {

// Chooses the graphics quality. Uses the first level that is known: the player's choice, the remote configuration's
// level for this device or its graphics card, or a level that depends on the device's memory.
class QualitySettings {
public:
    struct QualityMap {
        std::string Id;
        int32_t Quality = 0;

        FIELDS(Id, Quality)
    };
    struct Config {
        int32_t defaultQuality = 0;  // level that the settings screen shows until the player has chosen one
        std::vector<QualityMap> deviceMapping;
        std::vector<QualityMap> graphicDeviceMapping;

        FIELDS(defaultQuality, deviceMapping, graphicDeviceMapping)
    };
    struct Device {
        std::string model;
        std::string graphicsDevice;
        int32_t memory = 0;  // in megabytes

        static Device Of(Platform::Engine& engine, std::string graphicsDevice);
    };

    // Calls `apply` with the quality level immediately, and again whenever the level or the remote configuration
    // changes.
    QualitySettings(Platform::Engine& engine, Device device, std::function<void(int32_t level)> apply);

    int32_t QualityLevel() const;
    void SetQualityLevel(int32_t level);
    // Forgets the player's choice, so that the level depends on the device again.
    void AutoDetectQualityLevel();
    void UpdateQuality() { apply(ChooseLevel()); }

private:
    std::shared_ptr<const Config> QualityConfig() const;
    int32_t ChooseLevel() const;
    int32_t GetQualityLevelByMemory() const;

    Platform::Engine& engine;
    const Device device;
    const std::function<void(int32_t)> apply;
    const Platform::Subscription changes;
};

}  // namespace Marrowvale
