#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>

#include "platform/math/Rect.h"
#include "platform/stage/rendering/Texture.h"
#include "platform/stage/ui/layout/Padding.h"
#include "platform/stage/ui/text/AtlasPacker.h"

namespace Platform {

class StageAssets;

// A picture for the canvas: a part of a texture.
struct Sprite {
    std::string name;
    std::shared_ptr<const Texture> texture;
    Rect part{0.0f, 0.0f, 1.0f, 1.0f};
    Vector2 size;  // in pixels
};

// The sprites of the folder pictures/, each read once. Small ones share a texture, so that they are drawn together.
class Sprites {
public:
    explicit Sprites(StageAssets& assets) : assets(assets) {}

    // pictures/NAME.png. What is missing is logged once and gets a stand-in that cannot be overlooked.
    std::shared_ptr<const Sprite> Load(const std::string& name);

private:
    std::shared_ptr<Sprite> Pack(const std::string& name, const Image& image);

    // Each picture on a page has a rim that repeats its edge, as wide as a pixel of the page's smallest copy.
    static constexpr int PageSize = 2048, LargestPacked = 256, SmallerCopies = 3, Gap = 1 << SmallerCopies;

    StageAssets& assets;
    std::map<std::string, std::shared_ptr<const Sprite>> sprites;
    std::shared_ptr<Texture> page;
    AtlasPacker packer{PageSize, PageSize};
};

}  // namespace Platform
