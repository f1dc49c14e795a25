#pragma once

#include "core/net/HttpClientUtil.h"
#include "metagame/clients/BackendClient.h"

namespace Platform {
class Texture;
}

namespace Metagame {

// Downloads the players' own pictures, each once. What goes wrong ends in the placeholder.
class PictureClient final : public Utils::ICancelableClient {
public:
    using Picture = std::shared_ptr<const Platform::Texture>;
    // What the program can show. Decode gives nothing for bytes that are no picture.
    struct Gallery {
        Picture placeholder;
        std::function<Picture(const std::string& bytes)> decode;
    };
    static constexpr int Size = 128;  // that is asked for, in pixels

    PictureClient(std::shared_ptr<ClientServices> services, Gallery gallery, Platform::CoroutineUtil& coroutines);

    // Known pictures come at once; then, and without an address, the number is 0.
    int GetPicture(const std::string& baseUrl, std::function<void(const Picture&)> callback, int requestTimeout = 0);
    void CancelRequest(int request) override { http.CancelRequest(request); }

private:
    const std::shared_ptr<ClientServices> services;
    const Gallery gallery;
    Utils::HttpClientUtil http;
};

}  // namespace Metagame
