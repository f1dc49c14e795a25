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

// Where to download the latest texts in a language, and which version they are.
struct LocalizationInfo {
    std::string url;
    std::string language;
    int64_t version = 0;
    int64_t assetSize = 0;
    std::map<std::string, std::string> metadata;

    FIELDS(url, language, version, assetSize, metadata)
};

// Downloads the texts in a language, if the service has a newer version than the one that was downloaded last.
class RemoteAssetsClient {
public:
    enum class LocalizationStatus {
        SameLanguageDownloaded,
        DifferentLanguageDownloaded,  // the service has sent a different language than requested
        Latest,                       // there is nothing newer, or the stored version number can't be read
        UserCancel,
        NotFound,
        ServerError,
        NetworkError,
        DownloadS3Error,  // the service has named a file, but it couldn't be downloaded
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
    // Downloads the texts and their metadata into the folder. If onInfo returns false, nothing is downloaded.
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
