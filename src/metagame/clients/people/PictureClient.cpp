#include "metagame/clients/people/PictureClient.h"

#include "core/logging/Logger.h"
#include "metagame/caches/CacheCollection.h"

namespace Metagame {

namespace {

constexpr size_t LongestFile = 1024 * 1024;

}  // namespace

PictureClient::PictureClient(std::shared_ptr<ClientServices> given, Gallery gallery,
                             Platform::CoroutineUtil& coroutines)
    : services(std::move(given)), gallery(std::move(gallery)), http(services->engine, coroutines) {}

int PictureClient::GetPicture(const std::string& baseUrl, std::function<void(const Picture&)> callback,
                              int requestTimeout) {
    if (baseUrl.empty()) {
        callback(gallery.placeholder);
        return 0;
    }
    const Utils::HttpClientUtil::QueryParameters parameters = {
        {"height", std::to_string(Size)}, {"width", std::to_string(Size)}, {"breaking_change", "profile_picture"}};
    std::string url;
    try {
        url = Utils::HttpClientUtil::GetUri(baseUrl, {}, &parameters);
    } catch (const std::invalid_argument& error) {
        Logger::LogWarning(error, "A player's picture has an invalid URL");
        callback(gallery.placeholder);
        return 0;
    }
    if (const Picture known = services->caches->PictureCache.GetPicture(url)) {
        callback(known);
        return 0;
    }
    const auto show = [=, this](bool success, const Marrowvale::HttpResponse& response) {
        const Picture picture = success ? gallery.decode(response.body) : nullptr;
        if (picture) services->caches->PictureCache.UpdateCache(url, picture);
        callback(picture ? picture : gallery.placeholder);
    };
    // Another player set this URL, so accept only HTTPS, and limit the size of the file.
    return http.Request({.Uri = url, .Callback = show, .Timeout = requestTimeout, .MaxUntrustedBytes = LongestFile});
}

}  // namespace Metagame
