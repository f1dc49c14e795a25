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

// What the service of remote assets knows of the newest texts of a language.
struct LocalizationInfo {
    std::string url;
    std::string language;
    int64_t version = 0;
    int64_t assetSize = 0;
    std::map<std::string, std::string> metadata;

    FIELDS(url, language, version, assetSize, metadata)
};

// Downloads texts that are newer than those that it has fetched before.
class RemoteAssetsClient {
public:
    enum class LocalizationStatus {
        SameLanguageDownloaded,
        DifferentLanguageDownloaded,  // the service has chosen another one
        Latest,                       // there is nothing newer, or the note about the last download was damaged
        UserCancel,
        NotFound,
        ServerError,
        NetworkError,
        DownloadS3Error,  // it is said to be there, but cannot be had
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
    // Puts the texts and a note about them into the folder. The check may decline what is offered.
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
