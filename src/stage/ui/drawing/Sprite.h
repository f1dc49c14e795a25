#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/math/Rect.h"
#include "stage/rendering/Texture.h"
#include "stage/ui/layout/Padding.h"

namespace Marrowvale {
class IAssetFiles;
}

namespace Platform {

class StageAssets;

// A picture for canvases. It may be only a part of its texture.
struct Sprite {
    std::string name;
    std::shared_ptr<const Texture> texture;  // null while it's loading; nothing is drawn until then
    Rect part{0.0f, 0.0f, 1.0f, 1.0f};
    Vector2 size;                       // in pixels
    std::shared_ptr<const void> place;  // keeps its place on a shared page reserved
};

// Loads the PNG files of assets/pictures/, each once and in the background. Small pictures share a texture, so that
// they can be drawn together.
class Sprites {
public:
    explicit Sprites(StageAssets& assets) : assets(assets) {}

    StageAssets& Assets() const { return assets; }

    // Loads NAME.png. If the file is missing, logs that once and shows a conspicuous replacement.
    std::shared_ptr<const Sprite> Load(const std::string& name);

    // The number of shared textures that currently contain small pictures.
    size_t PageCount() const;

private:
    struct Page;
    // A decoded picture with its mipmaps.
    struct Picture {
        Vector2 size;
        std::vector<Image> levels;  // empty if it can't be read
        bool isPacked = false;      // small, and framed by a rim
    };

    static Picture Read(const Marrowvale::IAssetFiles& files, const std::string& path);
    void Show(Sprite& sprite, Picture picture);
    void Pack(Sprite& sprite, const Picture& picture);

    StageAssets& assets;
    std::vector<std::weak_ptr<Page>> pages;
};

}  // namespace Platform
