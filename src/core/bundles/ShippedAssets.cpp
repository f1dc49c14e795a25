#include "core/bundles/ShippedAssets.h"

#include "core/bundles/AssetBundle.h"
#include "core/bundles/AssetBundleCollection.h"
#include "core/bundles/AssetLayers.h"
#include "platform/data/Files.h"

namespace Gameplay {

std::shared_ptr<const Marrowvale::IAssetFiles> OpenShippedAssets(const Platform::Application& application) {
    const auto placeOf = [&](std::string_view name) {
        return AssetBundleCollection::GetAssetBundleStreamingPath(application, name);
    };
    const auto manifest = AssetBundleCollection::ParseAssetBundleCollection(
        Platform::ReadFile(placeOf(AssetBundleCollection::DefaultFilename)));
    std::shared_ptr<const Marrowvale::IAssetFiles> all;
    for (const auto& info : manifest.assetBundlesInfo) {
        if (!info.IncludedInBuild) continue;
        std::shared_ptr<const Marrowvale::IAssetFiles> bundle =
            Marrowvale::AssetBundle::Open(placeOf(info.Name), info.Name);
        all = all ? std::make_shared<Marrowvale::AssetLayers>(std::move(all), std::move(bundle)) : std::move(bundle);
    }
    if (!all) throw Platform::DataError("no bundle ships with the game");
    return all;
}

}  // namespace Gameplay
