#pragma once

#include <memory>

#include "core/bundles/IAssetFiles.h"
#include "platform/loop/Application.h"

namespace Gameplay {

// Opens all bundles that ship with the game as a single set of files. Use this where assets are needed before the
// AssetBundleLibrary has loaded any, such as for the first screen. Throws a DataError if the game's assets were never
// packed.
std::shared_ptr<const Marrowvale::IAssetFiles> OpenShippedAssets(const Platform::Application& application);

}  // namespace Gameplay
