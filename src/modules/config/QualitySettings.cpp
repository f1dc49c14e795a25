#include "modules/config/QualitySettings.h"
#include "platform/data/Fields.h"

#include <unistd.h>

#include <algorithm>

#include "core/device/DeviceProfile.h"
#include "core/device/Preferences.h"
#include "core/util/Resources.h"

namespace Marrowvale {

namespace {

constexpr const char* LevelKey = "QualitySettings.Level";

struct QualitySettingsData {
    QualitySettings::Config m_iOSConfig, m_AndroidConfig;

    FIELDS(m_iOSConfig, m_AndroidConfig)
};

}  // namespace

QualitySettings::Device QualitySettings::Device::Of(Platform::Engine& engine, std::string graphicsDevice) {
    const int64_t bytes = int64_t{sysconf(_SC_PHYS_PAGES)} * sysconf(_SC_PAGESIZE);
    return {DeviceProfile::Load(engine.application).Model, std::move(graphicsDevice),
            static_cast<int32_t>(bytes >> 20)};
}

QualitySettings::QualitySettings(Platform::Engine& engine, Device device, std::function<void(int32_t)> apply)
    : engine(engine),
      device(std::move(device)),
      apply(std::move(apply)),
      changes(RemoteConfig::Instance(engine)->Changed.Add([this] { UpdateQuality(); })) {
    UpdateQuality();
}

std::shared_ptr<const QualitySettings::Config> QualitySettings::QualityConfig() const {
    const auto shipped = Utils::LoadModuleData<QualitySettingsData>(engine.application, "QualitySettingsData");
    return RemoteConfig::Instance(engine)->Get("MarrowvaleQualitySettings", shipped.m_AndroidConfig);
}

int32_t QualitySettings::QualityLevel() const {
    const Preferences& preferences = Preferences::Of(engine);
    return preferences.HasKey(LevelKey) ? preferences.GetInt(LevelKey) : QualityConfig()->defaultQuality;
}

void QualitySettings::SetQualityLevel(int32_t level) {
    Preferences& preferences = Preferences::Of(engine);
    preferences.SetInt(LevelKey, level);
    preferences.Save();
    UpdateQuality();
}

void QualitySettings::AutoDetectQualityLevel() {
    Preferences& preferences = Preferences::Of(engine);
    preferences.DeleteKey(LevelKey);
    preferences.Save();
    UpdateQuality();
}

int32_t QualitySettings::ChooseLevel() const {
    const Preferences& preferences = Preferences::Of(engine);
    if (preferences.HasKey(LevelKey)) return preferences.GetInt(LevelKey);
    const auto config = QualityConfig();
    const auto find = [](const std::vector<QualityMap>& known, const std::string& id) -> const QualityMap* {
        const auto found = std::ranges::find(known, id, &QualityMap::Id);
        return found == known.end() ? nullptr : &*found;
    };
    if (!device.model.empty()) {
        if (const auto* known = find(config->deviceMapping, device.model)) return known->Quality;
    }
    if (const auto* known = find(config->graphicDeviceMapping, device.graphicsDevice)) return known->Quality;
    return GetQualityLevelByMemory();
}

int32_t QualitySettings::GetQualityLevelByMemory() const {
    if (device.memory < 4000) return 0;
    return device.memory < 7000 ? 1 : 2;
}

}  // namespace Marrowvale
