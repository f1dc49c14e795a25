#include "modules/languages/RemoteAssetsClient.h"

#include <algorithm>

#include "core/config/Defines.h"
#include "core/logging/Logger.h"
#include "core/net/HttpTransfer.h"
#include "core/util/SimpleJson.h"
#include "modules/languages/StringTable.h"
#include "platform/data/Files.h"
#include "platform/data/JsonText.h"

namespace Marrowvale {

using enum RemoteAssetsClient::LocalizationStatus;
using Platform::DataError;

namespace {

// Checks a language id from the service. This must be strict, because the id becomes part of a file name.
bool IsLanguageId(const std::string& id) {
    return id.size() >= 2 && id.size() <= 35 && std::ranges::all_of(id, [](unsigned char letter) {
               return letter == '-' || (letter < 128 && std::isalnum(letter));
           });
}

LocalizationInfo ReadInfo(const std::string& json) {
    return Utils::Convert<LocalizationInfo>(Platform::Json::Parse(json));
}

}  // namespace

std::string RemoteAssetsClient::GetLocalizationUrl(const std::string& language) const {
    return apiUrl + "/api/url/localization?language=" + language + "&platform=" + Defines::platform +
           "&buildNumber=" + std::to_string(buildNumber) + "&projectName=" + projectName;
}

bool RemoteAssetsClient::IsAcceptable(const LocalizationInfo& offered) const {
    const bool isSecure =
        offered.url.starts_with("https://") || (apiUrl.starts_with("http://") && offered.url.starts_with("http://"));
    return isSecure && IsLanguageId(offered.language);
}

bool RemoteAssetsClient::IsNewer(const LocalizationInfo& offered, const std::filesystem::path& note) const {
    if (!std::filesystem::exists(note)) return true;
    try {
        const int64_t known = ReadInfo(Platform::ReadFile(note)).version;
        if (known < offered.version) return true;
        Logger::LogInfo("[RemoteAssetsClient] Local version is {Relation} the remote, skipping download",
                        known == offered.version ? "the same as" : "larger than");
    } catch (const DataError& error) {
        Logger::LogError(error, "[RemoteAssetsClient] Failed to read metadata file in: {Path}", note.string());
        std::error_code none;
        std::filesystem::remove(note, none);
    }
    return false;
}

Platform::Task<RemoteAssetsClient::Download> RemoteAssetsClient::DownloadLocalizationFile(
    std::string language, std::filesystem::path folder, std::function<bool(const LocalizationInfo&)> onInfo) const {
    using End = HttpResponse::End;
    auto asking = Fetch(engine, HttpRequest(GetLocalizationUrl(language)));
    const HttpResponse answer = co_await asking;
    if (answer.end == End::NoResponse) {
        Logger::LogError("[RemoteAssetsClient] Failed to get info from remote assets: {Error}", answer.error);
        co_return Download{NetworkError};
    }
    if (answer.end == End::ErrorStatus) {
        if (answer.status == 404) co_return Download{NotFound};
        Logger::LogError("[RemoteAssetsClient] Unknown error from server ({Code}): {Error}", answer.status,
                         answer.error);
        co_return Download{ServerError};
    }
    LocalizationInfo info;
    try {
        info = ReadInfo(answer.body);
        if (!IsAcceptable(info)) throw DataError("the URL or the language id is not allowed");
    } catch (const DataError& error) {
        Logger::LogError(error, "[RemoteAssetsClient] Failed to deserialize localization metadata: {Answer}",
                         answer.body);
        co_return Download{ServerError};
    }

    const std::filesystem::path note = folder / (info.language + "_meta.json");
    if (!IsNewer(info, note)) co_return Download{Latest};
    if (onInfo && !onInfo(info)) co_return Download{UserCancel};
    // Download the new texts into memory, so that they can be checked before they replace the old file.
    auto fetching = Fetch(engine, HttpRequest(info.url));
    const HttpResponse table = co_await fetching;
    if (table.end != End::Success) {
        Logger::LogInfo("[RemoteAssetsClient] Failed to download from S3: {Error}", table.error);
        co_return Download{DownloadS3Error};
    }
    try {
        ParseStringTable(table.body);
    } catch (const DataError& error) {  // this happens, for example, if a Wi-Fi network has sent its login page
        Logger::LogError(error, "[RemoteAssetsClient] The download is not a valid language file: {Url}", info.url);
        co_return Download{DownloadS3Error};
    }
    const std::filesystem::path path = folder / (info.language + ".json");
    Platform::WriteFile(path, table.body);
    Platform::WriteFile(note, answer.body);
    co_return Download{info.language == language ? SameLanguageDownloaded : DifferentLanguageDownloaded,
                       DownloadInfo{path, info.language}};
}

}  // namespace Marrowvale
