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

// A picture for the canvas: a part of a texture.
struct Sprite {
    std::string name;
    std::shared_ptr<const Texture> texture;  // none while it is still read: then nothing is seen of it
    Rect part{0.0f, 0.0f, 1.0f, 1.0f};
    Vector2 size;                       // in pixels
    std::shared_ptr<const void> place;  // on a page, which is free again when the sprite goes
};

// The sprites of the folder pictures/, each read once and in the background. Small ones share a texture, so that they
// are drawn together.
class Sprites {
public:
    explicit Sprites(StageAssets& assets) : assets(assets) {}

    StageAssets& Assets() const { return assets; }

    // NAME.png. What is missing is logged once and gets a stand-in that cannot be overlooked.
    std::shared_ptr<const Sprite> Load(const std::string& name);

    // That hold small pictures now.
    size_t PageCount() const;

private:
    struct Page;
    // A picture with its smaller copies.
    struct Picture {
        Vector2 size;
        std::vector<Image> levels;  // none: it cannot be read
        bool isPacked = false;      // small, and with a rim
    };

    static Picture Read(const Marrowvale::IAssetFiles& files, const std::string& path);
    void Show(Sprite& sprite, Picture picture);
    void Pack(Sprite& sprite, const Picture& picture);

    StageAssets& assets;
    std::vector<std::weak_ptr<Page>> pages;
};

}  // namespace Platform
