#include "modules/config/RemoteConfig.h"

#include <algorithm>
#include <boost/json.hpp>

#include "core/config/BuildInfo.h"
#include "core/config/BuildSettings.h"
#include "core/config/Defines.h"
#include "core/device/DeviceProfile.h"
#include "core/device/Preferences.h"
#include "core/device/Region.h"
#include "core/time/AppDateTime.h"
#include "platform/data/DataError.h"
#include "platform/data/JsonText.h"
#include "platform/scene/WhileAlive.h"

namespace Marrowvale {

namespace {

constexpr const char* CacheDataKey = "RemoteConfig.CacheData";
// When a player returns to the game, the settings are downloaded again if the last download was more than this many
// seconds ago.
constexpr double ExpireTime = 660.0;

// Returns whether the response is a JSON object. It isn't if, for example, a Wi-Fi network has sent its login page
// instead.
bool IsDocument(const std::string& response) {
    try {
        return Platform::Json::Parse(response).is_object();
    } catch (const Platform::DataError&) {
        return false;
    }
}

}  // namespace

void RemoteConfig::OnManagerCreated() {
    sections.emplace(
        [this](const std::string& text) { monitor.LogEvent("failToDeserializeResponse", {{"response", text}}); });
    sections->SetText(Data());
}

std::string RemoteConfig::Data() const { return Preferences::Of(GetEngine()).GetString(CacheDataKey); }

void RemoteConfig::SetData(const std::string& document) {
    Preferences& preferences = Preferences::Of(GetEngine());
    preferences.SetString(CacheDataKey, document);
    preferences.Save();
    sections->SetText(document);
}

void RemoteConfig::Download() {
    const BuildSettings& settings = BuildSettings::Current();
    if (downloading || !httpClientGet || settings.remoteConfigUrl.empty()) return;
    downloading = true;
    downloadTime = GetEngine().time.unscaledTime;
    downloadStart = ToMillis(AppDateTime::UtcNow(GetEngine()));
    DownloadStarted();
    httpClientGet(settings.remoteConfigUrl, "/config", settings.remoteConfigUserName, settings.remoteConfigPassword,
                  Platform::WhileAlive(
                      this, [this](bool success, const std::string& response) { OnDownloaded(success, response); }),
                  GetQueryParameters());
}

void RemoteConfig::OnDownloaded(bool success, const std::string& response) {
    const int64_t duration = ToMillis(AppDateTime::UtcNow(GetEngine())) - downloadStart;
    Monitor::Parameters report{{"success", success ? "True" : "False"}};
    if (!success) report["response"] = response;
    report["duration"] = std::to_string(duration);
    monitor.LogEvent("download", report);

    downloading = false;
    if (std::exchange(downloadAgain, false)) return Download();
    if (!success || !IsDocument(response)) return DownloadFailed();
    UpdateLocalConfig(response);
    DownloadFinished();
}

void RemoteConfig::UpdateLocalConfig(const std::string& newConfig) {
    if (newConfig == Data()) return ConfigUnchanged();
    SetData(newConfig);
    Changed();
}

void RemoteConfig::ForceUpdate() {
    downloadAgain = downloading;
    SetData("");
    Download();
}

RemoteConfig::Parameters RemoteConfig::GetQueryParameters() const {
    Platform::Engine& engine = GetEngine();
    const Region& region = *Region::Instance(engine);
    const BuildInfo& build = *BuildInfo::Instance(engine);
    const DeviceProfile device = DeviceProfile::Load(engine.application);
    Parameters parameters = {
        {"region", region.Id()},       {"language", region.Locale()},          {"os_v", device.SystemVersion},
        {"device_type", device.Model}, {"platform", Defines::platform},        {"build_n", build.BuildNumber()},
        {"lib_v", ApiVersion},         {"game_v", engine.application.version}, {"bundle_id", build.BundleIdentifier()}};
    for (const Parameters& custom : customParameters) parameters.insert(parameters.end(), custom.begin(), custom.end());
    return parameters;
}

void RemoteConfig::AddCustomParameters(Parameters parameters) {
    const bool isKnown = std::ranges::find(customParameters, parameters) != customParameters.end();
    if (!parameters.empty() && !isKnown) customParameters.push_back(std::move(parameters));
}

void RemoteConfig::OnPause(bool paused) {
    if (!paused && GetEngine().time.unscaledTime - downloadTime > ExpireTime) Download();
}

}  // namespace Marrowvale
