#pragma once

#include <functional>
#include <optional>

#include "core/config/RemoteConfigSections.h"
#include "core/reports/Monitor.h"
#include "core/tasks/Singleton.h"

namespace Marrowvale {

// Settings that can be changed on a server, without a new version of the game. They are a JSON document with one
// section for each module. The latest document is stored on the device. Call Initialize with a function for HTTP
// requests before the first download.
class RemoteConfig : public AutoCreateManager<RemoteConfig> {
public:
    static constexpr const char* ApiVersion = "2.1.0";

    using Parameters = std::vector<std::pair<std::string, std::string>>;
    using OnResponse = std::function<void(bool success, const std::string& response)>;
    using HTTPClientGet = std::function<void(const std::string& url, const std::string& path, const std::string& login,
                                             const std::string& password, OnResponse, const Parameters&)>;
    void Initialize(HTTPClientGet clientGet) { httpClientGet = std::move(clientGet); }

    Platform::Event<> DownloadStarted, DownloadFinished, DownloadFailed;
    Platform::Event<> Changed, ConfigUnchanged;  // one of the two is fired after each successful download

    template <class T>
    std::shared_ptr<const T> Get(const std::string& section, const T& absent = {}) {
        return sections->Get(section, absent);
    }

    void Download();
    // Deletes the settings that are stored on the device, and downloads them again.
    void ForceUpdate();
    void UpdateLocalConfig(const std::string& newConfig);

    // Returns parameters about the device and the game's version, which the server uses to choose the settings. Other
    // modules can add parameters with AddCustomParameters.
    Parameters GetQueryParameters() const;
    void AddCustomParameters(Parameters parameters);

    void OnStart() override { Download(); }
    void OnPause(bool paused) override;

protected:
    void OnManagerCreated() override;

private:
    std::string Data() const;
    void SetData(const std::string& document);
    void OnDownloaded(bool success, const std::string& response);

    const Monitor monitor{"RemoteConfig"};
    HTTPClientGet httpClientGet;
    std::optional<RemoteConfigSections> sections;
    std::vector<Parameters> customParameters;
    bool downloading = false, downloadAgain = false;
    double downloadTime = 0.0;
    int64_t downloadStart = 0;
};

}  // namespace Marrowvale
