#pragma once

#include <functional>
#include <string>
#include <vector>

#include "modules/config/RemoteConfig.h"
#include "platform/data/Fields.h"

namespace Marrowvale {

// Chooses how good the graphics are: as the player wants it, else as it is known to suit his device, else by its
// memory.
class QualitySettings {
public:
    struct QualityMap {
        std::string Id;
        int32_t Quality = 0;

        FIELDS(Id, Quality)
    };
    struct Config {
        int32_t defaultQuality = 0;  // that is shown as chosen before the player has chosen
        std::vector<QualityMap> deviceMapping;
        std::vector<QualityMap> graphicDeviceMapping;

        FIELDS(defaultQuality, deviceMapping, graphicDeviceMapping)
    };
    struct Device {
        std::string model;
        std::string graphicsDevice;
        int32_t memory = 0;  // megabytes

        static Device Of(Platform::Engine& engine, std::string graphicsDevice);
    };

    // Applies the level now, and whenever the remote configuration changes.
    QualitySettings(Platform::Engine& engine, Device device, std::function<void(int32_t level)> apply);

    int32_t QualityLevel() const;
    void SetQualityLevel(int32_t level);
    // Forgets what the player wanted.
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
