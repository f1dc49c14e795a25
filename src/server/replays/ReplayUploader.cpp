#include "server/replays/ReplayUploader.h"

#include "core/logging/Logger.h"
#include "platform/data/DataError.h"
#include "platform/data/Files.h"

namespace Server {

std::string ReplayUploader::Upload(const std::string& fileName, std::vector<uint8_t> payload) {
    const std::string address = Utils::HttpClientUtil::GetUri(settings.ReplayUrl, fileName);
    client.Request(
        {.Uri = address,
         .RequestMethod = Utils::HttpRequestMethod::PUT,
         .Data = std::string(payload.begin(), payload.end()),
         .Callback =
             [](bool success, const Marrowvale::HttpResponse& response) {
                 if (success) return;
                 Logger::LogError(
                     "ReplayUploader: Error while uploading Replay! Status: {responseCode}. Body: {responseText}",
                     response.status, response.body);
             },
         .User = settings.ReplayAuthUser,
         .Password = settings.ReplayAuthPassword});
    return address;
}

std::string LocalReplayUploader::Upload(const std::string& fileName, std::vector<uint8_t> payload) {
    if (fileName.empty() || fileName == ".." || fileName.find('/') != fileName.npos) {
        throw Platform::DataError("\"" + fileName + "\" cannot be the name of a replay");
    }
    const std::filesystem::path path = folder / fileName;
    Platform::WriteFile(path, {reinterpret_cast<const char*>(payload.data()), payload.size()});
    return path.string();
}

}  // namespace Server
