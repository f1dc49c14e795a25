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

// A picture that canvases can show. It can be a part of a larger texture.
struct Sprite {
    std::string name;
    std::shared_ptr<const Texture> texture;  // null while the texture is loading; then nothing is drawn
    Rect part{0.0f, 0.0f, 1.0f, 1.0f};
    Vector2 size;                       // in pixels
    std::shared_ptr<const void> place;  // reserves the picture's place on a shared page
};

// Loads the PNG files in assets/pictures/ in the background, each of them only once. Small pictures share a texture, so
// that they can be drawn together.
class Sprites {
public:
    explicit Sprites(StageAssets& assets) : assets(assets) {}

    StageAssets& Assets() const { return assets; }

    // Loads NAME.png. If the file is missing, logs this once and shows a placeholder.
    std::shared_ptr<const Sprite> Load(const std::string& name);

    // Returns the number of atlas textures that currently contain small pictures.
    size_t PageCount() const;

private:
    struct Page;
    // A decoded picture and its mipmaps.
    struct Picture {
        Vector2 size;
        std::vector<Image> levels;  // empty if the file can't be read
        bool isPacked = false;      // true if the picture is small and has a rim
    };

    static Picture Read(const Marrowvale::IAssetFiles& files, const std::string& path);
    void Show(Sprite& sprite, Picture picture);
    void Pack(Sprite& sprite, const Picture& picture);

    StageAssets& assets;
    std::vector<std::weak_ptr<Page>> pages;
};

}  // namespace Platform
