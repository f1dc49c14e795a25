#include "screens/shop/ShopPictures.h"

#include "core/logging/Logger.h"
#include "stage/Stage.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

ShopPictures::ShopPictures(Platform::Engine& engine)
    : engine(engine), art(Platform::Stage::Of(engine)->assets.ReadData<Metagame::ShopArt>("ShopArt.json")) {}

std::shared_ptr<const Platform::Sprite> ShopPictures::Of(const std::string& packId) {
    std::string picture = art.GetCellSprite(packId);
    if (picture.empty()) {
        if (missing.insert(packId).second) Logger::LogError("The pack {PackId} has no picture", packId);
        picture = "gift";
    }
    return Platform::Ui::Of(engine).sprites.Load(picture);
}

}  // namespace Marrowvale
