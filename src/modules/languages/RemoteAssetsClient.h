#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "platform/data/Fields.h"
#include "platform/loop/Task.h"

namespace Platform {
class Engine;
}

namespace Marrowvale {

// The service's description of the newest texts of a language.
struct LocalizationInfo {
    std::string url;
    std::string language;
    int64_t version = 0;
    int64_t assetSize = 0;
    std::map<std::string, std::string> metadata;

    FIELDS(url, language, version, assetSize, metadata)
};

// Downloads a language's texts if the service has a newer version than the last download.
class RemoteAssetsClient {
public:
    enum class LocalizationStatus {
        SameLanguageDownloaded,
        DifferentLanguageDownloaded,  // the service has chosen another language
        Latest,                       // nothing newer, or the last download's metadata was damaged
        UserCancel,
        NotFound,
        ServerError,
        NetworkError,
        DownloadS3Error,  // listed by the service, but the download failed
    };
    struct DownloadInfo {
        std::filesystem::path path;
        std::string language;
    };
    struct Download {
        LocalizationStatus status = LocalizationStatus::ServerError;
        std::optional<DownloadInfo> info = {};
    };

    RemoteAssetsClient(Platform::Engine& engine, std::string apiUrl, std::string projectName, int64_t buildNumber)
        : engine(engine), apiUrl(std::move(apiUrl)), projectName(std::move(projectName)), buildNumber(buildNumber) {}

    std::string GetLocalizationUrl(const std::string& language) const;
    // Saves the texts and their metadata in this folder. onInfo can decline the download by returning false.
    Platform::Task<Download> DownloadLocalizationFile(std::string language, std::filesystem::path folder,
                                                      std::function<bool(const LocalizationInfo&)> onInfo = {}) const;

private:
    bool IsNewer(const LocalizationInfo& offered, const std::filesystem::path& note) const;
    bool IsAcceptable(const LocalizationInfo& offered) const;

    Platform::Engine& engine;
    const std::string apiUrl;
    const std::string projectName;
    const int64_t buildNumber;
};

}  // namespace Marrowvale
