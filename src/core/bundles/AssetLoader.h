#pragma once

#include "core/bundles/AssetBundleLibrary.h"

namespace Gameplay {

// Loads the asset that a record such as Metagame::AssetInfo names. If the bundle doesn't contain this asset, loads the
// one named `fallback` instead. Returns null if neither exists, or if the bundle isn't loaded.
class AssetLoader {
public:
    explicit AssetLoader(const AssetBundleLibrary& library) : library(library) {}

    template <class T, class Reference>
    std::shared_ptr<T> LoadViewAsset(const Reference& asset, const std::string& fallback = {}) const {
        return LoadAssetWithDefault<T>(asset, library.BundleViewPrefabs(), fallback);
    }
    template <class T, class Reference>
    std::shared_ptr<T> LoadLiveOpsAsset(const Reference& asset, const std::string& fallback = {}) const {
        return LoadAssetWithDefault<T>(asset, library.BundleLiveOpsAssets(), fallback);
    }
    template <class T, class Reference>
    static std::shared_ptr<T> LoadAssetWithDefault(const Reference& asset, AssetBundleWrapper* bundle,
                                                   const std::string& fallback) {
        if (!bundle) return nullptr;
        const bool isThere = !asset.Name.empty() && bundle->template ContainsAsset<T>(asset.Name);
        const std::string& name = isThere ? asset.Name : fallback;
        return name.empty() ? nullptr : bundle->template LoadAsset<T>(name);
    }

private:
    const AssetBundleLibrary& library;
};

}  // namespace Gameplay
