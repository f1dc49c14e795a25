#include "screens/cards/skins/SkinScreens.h"

#include <algorithm>

#include "metagame/caches/CacheCollection.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/cards/skins/SkinSelectionViewController.h"
#include "screens/cards/skins/UILoaderView.h"

namespace Marrowvale {

using Metagame::SkinConfigInfo;

namespace {

UI::ViewController& CreateScreen(UIViewControllerFactory& screens, ShownSkins shown) {
    return UI::Framework::Of(screens.services.engine)
        .Create<SkinSelectionViewController>("SkinSelectionView", screens, std::move(shown));
}

// Returns the character's default outfit, then the outfits that the player owns, then all others.
std::vector<SkinConfigInfo> SkinsOf(const ScreenServices& services, const std::string& characterId) {
    std::vector<SkinConfigInfo> skins{SkinConfigInfo::Default(characterId)};
    for (const auto* skin : services.configs.SkinsConfig.GetAllSkinsForCharacter(characterId)) skins.push_back(*skin);
    std::stable_partition(skins.begin() + 1, skins.end(), [&](const SkinConfigInfo& skin) {
        return services.caches.PlayerInventoryCache.HasSkin(skin.Id);
    });
    return skins;
}

UI::ViewController& CreateSelection(UIViewControllerFactory& screens, const SkinSelectionRequest& request) {
    const auto& inventory = screens.services.caches.PlayerInventoryCache;
    const std::string character =
        request.characterId.empty() ? inventory.GetEquippedCharacter()->ItemId : request.characterId;
    return CreateScreen(screens, {.hub = request.hub,
                                  .characterId = character,
                                  .skins = SkinsOf(screens.services, character),
                                  .onExit = request.onExit});
}

UI::ViewController& CreatePreview(UIViewControllerFactory& screens, const SkinPreviewRequest& request) {
    const SkinConfigInfo& skin = screens.services.configs.SkinsConfig.GetSkinConfig(request.skinId);
    return CreateScreen(screens, {.hub = request.hub,
                                  .characterId = skin.EquippableItemId,
                                  .skins = {skin},
                                  .isPreview = true,
                                  .canBuySkin = request.canBuySkin,
                                  .onExit = request.onExit,
                                  .onBought = request.onBought});
}

}  // namespace

void AddSkinScreens(UIViewControllerFactory& screens) {
    screens.AddBehaviours<UILoaderView, UISkinSelectionViewCell>();
    screens.Add<SkinSelectionRequest>(CreateSelection);
    screens.Add<SkinPreviewRequest>(CreatePreview);
}

}  // namespace Marrowvale
