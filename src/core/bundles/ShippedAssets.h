#pragma once

#include <memory>

#include "core/bundles/IAssetFiles.h"
#include "platform/loop/Application.h"

namespace Gameplay {

// All bundles that ship with the game as one, for whoever needs assets before the AssetBundleLibrary has loaded
// anything, such as the first screen. Throws a DataError when the game was never packed.
std::shared_ptr<const Marrowvale::IAssetFiles> OpenShippedAssets(const Platform::Application& application);

}  // namespace Gameplay
