#pragma once

#include <memory>
#include <set>
#include <string>

#include "model/shop/ShopArt.h"

namespace Platform {
class Engine;
struct Sprite;
}  // namespace Platform

namespace Marrowvale {

// Loads the pictures of the shop's packs: ServiceOf<ShopPictures>(engine).Of(pack.Id)
class ShopPictures {
public:
    explicit ShopPictures(Platform::Engine& engine);

    // Returns the picture of a gift if the pack has no picture, and logs this once for each pack.
    std::shared_ptr<const Platform::Sprite> Of(const std::string& packId);

private:
    Platform::Engine& engine;
    const Metagame::ShopArt art;
    std::set<std::string> missing;
};

}  // namespace Marrowvale
