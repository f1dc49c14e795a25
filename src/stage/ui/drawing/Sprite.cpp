#include "stage/ui/drawing/Sprite.h"

#include <algorithm>
#include <utility>

#include "stage/StageAssets.h"
#include "stage/rendering/ImageFile.h"
#include "stage/ui/text/AtlasPacker.h"

namespace Platform {

namespace {

// Small pictures are packed into shared textures. Each of them gets a rim that repeats its edge pixels, because texture
// filtering also reads pixels just outside of a picture. In the smallest mipmap, the rim is one pixel wide.
constexpr int LargestPacked = 256, SmallerMipmaps = 3, Rim = 1 << SmallerMipmaps;
// The size of the shared textures, which are called pages. They are small, because a whole page is uploaded to the
// graphics card in the first frame that shows it. A large page would delay this frame.
constexpr int PageWidth = 2048, PageHeight = 512;

Image AddRim(const Image& image) {
    const auto aligned = [](int size) { return (size + 3 * Rim - 1) / Rim * Rim; };
    Image framed(aligned(image.width), aligned(image.height));
    for (int y = 0; y < framed.height; ++y) {
        for (int x = 0; x < framed.width; ++x) {
            framed.At(x, y) =
                image.At(std::clamp(x - Rim, 0, image.width - 1), std::clamp(y - Rim, 0, image.height - 1));
        }
    }
    return framed;
}

}  // namespace

// A texture that contains many small pictures. It is freed when its last picture is no longer used.
struct Sprites::Page {
    std::shared_ptr<Texture> texture = std::make_shared<Texture>("Pictures", PageWidth, PageHeight, SmallerMipmaps);
    AtlasPacker packer{PageWidth, PageHeight};
    // The next page. It is created in the background, before this page is full.
    std::shared_ptr<Page> next;
    bool isFollowed = false;
};

std::shared_ptr<const Sprite> Sprites::Load(const std::string& name) {
    if (auto known = assets.cache.Find<Sprite>(name)) return known;
    auto sprite = std::make_shared<Sprite>();
    sprite->name = name;
    assets.cache.Keep<Sprite>(name, sprite);
    struct Result {
        Picture picture;
        std::shared_ptr<const Texture> texture;  // set only for large pictures
    };
    const auto read = [name, files = assets.GetFiles()] {
        Result result{Read(*files, name + ".png"), nullptr};
        const Picture& picture = result.picture;
        if (!picture.isPacked && !picture.levels.empty())
            result.texture = std::make_shared<Texture>(name, picture.levels);
        return result;
    };
    assets.background.Load(read, [this, waiting = std::weak_ptr(sprite)](Result result) {
        const auto shown = waiting.lock();
        if (!shown) return;  // the sprite is no longer needed
        shown->texture = std::move(result.texture);
        Show(*shown, std::move(result.picture));
    });
    return sprite;
}

Sprites::Picture Sprites::Read(const Marrowvale::IAssetFiles& files, const std::string& path) {
    Picture picture;
    try {
        Image image = DecodeImage(ReadAsset(files, path), path);
        picture.size = {static_cast<float>(image.width), static_cast<float>(image.height)};
        picture.isPacked = std::max(image.width, image.height) <= LargestPacked;
        picture.levels.push_back(picture.isPacked ? AddRim(image) : std::move(image));
    } catch (const DataError&) {
        return picture;
    }
    const auto canShrink = [&] {
        const Image& last = picture.levels.back();
        return picture.isPacked ? picture.levels.size() <= SmallerMipmaps : std::max(last.width, last.height) > 1;
    };
    while (canShrink()) picture.levels.push_back(Halve(picture.levels.back()));
    return picture;
}

void Sprites::Show(Sprite& sprite, Picture picture) {
    size_t bytes = 0;
    for (const Image& level : picture.levels) bytes += level.pixels.size() * sizeof(Color32);
    sprite.size = picture.size;
    if (picture.isPacked) {
        Pack(sprite, picture);
    } else if (!sprite.texture) {
        // If there is still no texture, the file can't be read. LoadTexture logs the error and returns a placeholder.
        sprite.texture = assets.LoadTexture(sprite.name + ".png");
        sprite.size = {static_cast<float>(sprite.texture->Width()), static_cast<float>(sprite.texture->Height())};
    }
    assets.cache.SetSize<Sprite>(sprite.name, bytes);
}

void Sprites::Pack(Sprite& sprite, const Picture& picture) {
    const int columns = picture.levels[0].width, rows = picture.levels[0].height;
    std::erase_if(pages, [](const auto& page) { return page.expired(); });
    std::shared_ptr<Page> page;
    std::optional<AtlasPacker::Place> place;
    for (size_t i = 0; i < pages.size() && !place; ++i) {
        page = pages[i].lock();
        place = page->packer.Add(columns, rows);
    }
    if (!place) {
        page = std::make_shared<Page>();
        pages.push_back(page);
        place = page->packer.Add(columns, rows);
    }
    if (!std::exchange(page->isFollowed, true) && assets.background.perform) {
        assets.background.Load([] { return std::make_shared<Page>(); },
                               [this, before = std::weak_ptr(page)](std::shared_ptr<Page> next) {
                                   if (before.expired()) return;
                                   pages.push_back(next);
                                   before.lock()->next = std::move(next);
                               });
    }
    page->texture->Write(place->x, place->y, picture.levels);
    sprite.part = {static_cast<float>(place->x + Rim) / PageWidth, static_cast<float>(place->y + Rim) / PageHeight,
                   picture.size.x / PageWidth, picture.size.y / PageHeight};
    sprite.texture = page->texture;
    sprite.place = std::shared_ptr<const void>(
        page.get(), [page, at = *place, columns](const void*) { page->packer.Remove(at, columns); });
}

size_t Sprites::PageCount() const {
    const auto isUsed = [](const auto& page) { return !page.expired() && !page.lock()->packer.IsEmpty(); };
    return static_cast<size_t>(std::ranges::count_if(pages, isUsed));
}

}  // namespace Platform
