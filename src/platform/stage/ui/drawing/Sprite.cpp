/*
 * Loads pictures by name and keeps each sprite for later calls. A small picture is copied by Pack
 * into a shared page, and its sprite covers only that part. A large one, or one that cannot be
 * read, goes through the assets' LoadTexture instead and covers the whole texture.
 */
#include "platform/stage/ui/drawing/Sprite.h"

#include <algorithm>

#include "core/logging/Logger.h"
#include "platform/data/DataError.h"
#include "platform/stage/StageAssets.h"
#include "platform/stage/rendering/ImageFile.h"

namespace Platform {

std::shared_ptr<const Sprite> Sprites::Load(const std::string& name) {
    auto& sprite = sprites[name];
    if (sprite) return sprite;
    const std::string path = "pictures/" + name + ".png";
    try {
        const Image image = ReadImage(assets.Folder() / path);
        if (std::max(image.width, image.height) <= LargestPacked) return sprite = Pack(name, image);
    } catch (const DataError&) {
        // The texture tells.
    }
    auto whole = std::make_shared<Sprite>();
    whole->name = name;
    whole->texture = assets.LoadTexture(path);
    whole->size = {static_cast<float>(whole->texture->Width()), static_cast<float>(whole->texture->Height())};
    return sprite = whole;
}

std::shared_ptr<Sprite> Sprites::Pack(const std::string& name, const Image& image) {
    // Room for a rim on both sides, rounded up to a multiple of Gap, which is 8: 10 pixels give 33
    // / 8 * 8 = 32.
    const auto aligned = [](int size) { return (size + 3 * Gap - 1) / Gap * Gap; };
    const int columns = aligned(image.width), rows = aligned(image.height);
    auto place = page ? packer.Add(columns, rows) : std::nullopt;
    // A full page lives on through the sprites that hold it. The largest picture needs 272 pixels,
    // so an empty page has room.
    if (!place) {
        page = std::make_shared<Texture>("Pictures", PageSize, PageSize, SmallerCopies);
        packer = AtlasPacker(PageSize, PageSize);
        place = packer.Add(columns, rows);
    }
    // With its edges repeated around it: smoothing reads a little beyond them.
    Image framed(columns, rows);
    for (int y = 0; y < rows; ++y) {
        for (int x = 0; x < columns; ++x) {
            framed.At(x, y) =
                image.At(std::clamp(x - Gap, 0, image.width - 1), std::clamp(y - Gap, 0, image.height - 1));
        }
    }
    page->Write(place->x, place->y, columns, rows, framed.pixels.data());

    constexpr auto Page = static_cast<float>(PageSize);
    const auto width = static_cast<float>(image.width), height = static_cast<float>(image.height);
    auto sprite = std::make_shared<Sprite>();
    sprite->name = name;
    sprite->texture = page;
    // The part leaves out the rim: at place 0, a picture 10 wide starts at 8 / 2048 and spans 10 /
    // 2048.
    sprite->part = {static_cast<float>(place->x + Gap) / Page, static_cast<float>(place->y + Gap) / Page, width / Page,
                    height / Page};
    sprite->size = {width, height};
    return sprite;
}

}  // namespace Platform
