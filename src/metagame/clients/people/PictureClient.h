#pragma once

#include "core/net/HttpClientUtil.h"
#include "metagame/clients/BackendClient.h"

namespace Platform {
class Texture;
}

namespace Metagame {

// Downloads players' profile pictures and caches them. Passes the placeholder to the callback if anything goes wrong.
class PictureClient final : public Utils::ICancelableClient {
public:
    using Picture = std::shared_ptr<const Platform::Texture>;
    // Provides the placeholder, and decodes downloaded files. Decode returns null if the bytes aren't a picture.
    struct Gallery {
        Picture placeholder;
        std::function<Picture(const std::string& bytes)> decode;
    };
    static constexpr int Size = 128;  // requested width and height in pixels

    PictureClient(std::shared_ptr<ClientServices> services, Gallery gallery, Platform::CoroutineUtil& coroutines);

    // Returns the id of the request. Returns 0 if no download is needed; the callback has then already been called.
    int GetPicture(const std::string& baseUrl, std::function<void(const Picture&)> callback, int requestTimeout = 0);
    void CancelRequest(int request) override { http.CancelRequest(request); }

private:
    const std::shared_ptr<ClientServices> services;
    const Gallery gallery;
    Utils::HttpClientUtil http;
};

}  // namespace Metagame
