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

// Loads the pictures of the packs that the shop sells. For example, ServiceOf<ShopPictures>(engine).Of(pack.Id) returns
// the picture of one pack.
class ShopPictures {
public:
    explicit ShopPictures(Platform::Engine& engine);

    // Returns the pack's picture. If the pack has none, returns the picture of a gift and logs an error, but only once
    // for each pack.
    std::shared_ptr<const Platform::Sprite> Of(const std::string& packId);

private:
    Platform::Engine& engine;
    const Metagame::ShopArt art;
    std::set<std::string> missing;
};

}  // namespace Marrowvale
