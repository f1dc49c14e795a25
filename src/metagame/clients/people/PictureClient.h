#pragma once

#include "core/net/HttpClientUtil.h"
#include "metagame/clients/BackendClient.h"

namespace Platform {
class Texture;
}

namespace Metagame {

// Downloads players' profile pictures and caches them. If a picture can't be loaded, the callback gets a placeholder.
class PictureClient final : public Utils::ICancelableClient {
public:
    using Picture = std::shared_ptr<const Platform::Texture>;
    // The placeholder picture, and the function that decodes downloaded files. `decode` returns null if a file isn't a
    // valid picture.
    struct Gallery {
        Picture placeholder;
        std::function<Picture(const std::string& bytes)> decode;
    };
    static constexpr int Size = 128;  // width and height of the requested pictures, in pixels

    PictureClient(std::shared_ptr<ClientServices> services, Gallery gallery, Platform::CoroutineUtil& coroutines);

    // Downloads a profile picture, and returns the id of the request. If no download is needed, calls `callback`
    // directly and returns 0.
    int GetPicture(const std::string& baseUrl, std::function<void(const Picture&)> callback, int requestTimeout = 0);
    void CancelRequest(int request) override { http.CancelRequest(request); }

private:
    const std::shared_ptr<ClientServices> services;
    const Gallery gallery;
    Utils::HttpClientUtil http;
};

}  // namespace Metagame
