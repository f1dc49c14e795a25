#include "app/client/PlayerPictures.h"

#include "core/logging/ExceptionReports.h"
#include "platform/data/DataError.h"
#include "stage/Stage.h"
#include "stage/rendering/ImageFile.h"

namespace Marrowvale {

using Metagame::PictureClient;

namespace {

// The largest accepted width or height, in pixels. Larger pictures are rejected, because a server might not respect the
// requested size.
constexpr int LargestSide = 8 * PictureClient::Size;

PictureClient::Picture Decode(const std::string& bytes) {
    try {
        return std::make_shared<Platform::Texture>("player's picture",
                                                   Platform::DecodeImage(bytes, "A player's picture", LargestSide));
    } catch (const Platform::DataError& error) {
        LogException(error, "MetagamePictureClient.GetPicture");
        return nullptr;
    }
}

}  // namespace

PictureClient::Gallery PlayerPictures(const Platform::Engine& engine) {
    return {.placeholder = Platform::Stage::Of(engine)->assets.LoadTexture("pictures/cap.png"), .decode = Decode};
}

}  // namespace Marrowvale
