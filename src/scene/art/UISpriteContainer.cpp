#include "scene/art/UISpriteContainer.h"

#include "platform/scene/WhileAlive.h"
#include "scene/art/ItemAssetsManager.h"
#include "scene/art/OutfitDownloads.h"
#include "stage/Stage.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

void UISpriteContainer::LoadSprite() {
    const Metagame::SkinAsset* skin = Metagame::ItemAssetsManager::Of(engine).skins.GetSkinAssetById(skinId);
    if (!skin) return;
    const std::string name = skin->ItemSpriteAssetName;
    if (Platform::Stage::Of(engine)->assets.Contains(name + ".png")) return SpriteLoaded(name);
    auto& outfits = ServiceOf<OutfitDownloads>(engine);
    outfits.Load(outfits.PicturesBundle(), Platform::WhileAlive(this, [this, name] { SpriteLoaded(name); }));
}

void UISpriteContainer::SpriteLoaded(const std::string& name) {
    Picture loaded = Platform::Ui::Of(engine).sprites.Load(name);
    if (loaded == sprite) return;
    sprite = std::move(loaded);
    EventSpriteChanged(sprite);
}

}  // namespace Marrowvale
