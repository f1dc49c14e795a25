#include "scene/art/OutfitDownloads.h"

#include <algorithm>

#include "scene/art/ItemAssetsManager.h"

namespace Marrowvale {

using Metagame::ItemAssetsManager;

std::string OutfitDownloads::ModelBundle(const std::string& skinId) const {
    return ItemAssetsManager::Of(engine).skins.GetSkinAssetBundleById(skinId);
}

std::string OutfitDownloads::PicturesBundle() const { return ItemAssetsManager::Of(engine).skins.SpritesBundleName; }

void OutfitDownloads::Load(const std::string& bundle, std::function<void()> onLoaded) {
    if (!bundles || bundle.empty()) return;
    State& state = states[bundle];
    state.hasFailed = false;
    if (onLoaded) state.waiting.push_back(std::move(onLoaded));
    // Load models first, because a match might be waiting for one. The pictures are much larger, so they are postponed
    // until no model is being loaded.
    const bool isModel = bundle != PicturesBundle();
    const auto isModelOnItsWay = [](const auto& other) { return other.second.isModelOnItsWay; };
    state.isPostponed = !isModel && std::ranges::any_of(states, isModelOnItsWay);
    if (state.isPostponed) return;
    state.isModelOnItsWay = isModel;
    bundles->LoadAssetBundle(bundle, [this, &state](const auto* loaded) {
        state.isModelOnItsWay = false;
        state.hasFailed = !loaded;
        if (states[PicturesBundle()].isPostponed) Load(PicturesBundle());
        if (!loaded) return;
        for (const auto& tell : std::exchange(state.waiting, {})) tell();
    });
}

OutfitDownloads::Bundles::Need OutfitDownloads::WillNeedDownload(const std::string& bundle) const {
    return bundles && !bundle.empty() ? bundles->WillNeedDownload(bundle) : Bundles::Need{};
}

OutfitDownloads::Bundles::Stats OutfitDownloads::GetDownloadStats(const std::string& bundle) const {
    return bundles && !bundle.empty() ? bundles->GetDownloadStats(bundle) : Bundles::Stats{};
}

bool OutfitDownloads::HasFailed(const std::string& bundle) const {
    const auto found = states.find(bundle);
    return found != states.end() && found->second.hasFailed;
}

void OutfitDownloads::TryAgain() {
    for (auto& [bundle, state] : states) {
        if (state.hasFailed) Load(bundle);
    }
}

void OutfitDownloads::CancelOnMobileData(const std::string& bundle) {
    if (bundles && !bundle.empty()) bundles->CancelAssetBundleLoadForCarrierInternetReachability(bundle);
}

}  // namespace Marrowvale
