// Packs the game's assets into the bundles that the game and its servers load. Also writes the build information and
// the settings that ship with the game.
//
//   pack_assets [BUILD NUMBER]

#include <cstdio>

#include "core/bundles/BundlePacker.h"
#include "core/config/BuildInfo.h"
#include "core/config/BuildSettings.h"
#include "core/time/DateTime.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/Files.h"
#include "platform/data/FolderLock.h"
#include "platform/data/LocalFolder.h"
#include "platform/data/ParseNumber.h"

int main(int argumentCount, char** arguments) {
    const std::string buildNumber = argumentCount > 1 ? arguments[1] : "1";
    if (!Platform::ParseNumber<uint32_t>(buildNumber)) {
        std::fprintf(stderr, "Usage: pack_assets [BUILD NUMBER]\n");
        return 1;
    }
    try {
        const Platform::Application application;
        const Platform::FolderLock lock(application.shippedPath);
        const Gameplay::BundlePacker packer{Platform::AssetsFolder(), application.shippedPath,
                                            Platform::PackedFolder() / "published", application.version};
        const auto collection = packer.Pack();

        Marrowvale::BuildInfoData info;
        info.AppVersion = application.version;
        info.BuildNumber = buildNumber;
        info.BuildDate = Marrowvale::FormatSortable(Marrowvale::DeviceUtcNow());
        info.ProductName = application.productName;
        Platform::WriteFile(application.shippedPath / "resources/BuildInfo.txt", info.ToString(),
                            Platform::Readers::Everybody);

        Platform::WriteFile(application.shippedPath / "settings.json",
                            Marrowvale::BuildSettings::Current().WriteForPlayers());

        uint64_t size = 0;
        for (const auto& bundle : collection.assetBundlesInfo) size += bundle.Size;
        std::printf("Packed %zu bundles, %.1f MB\n", collection.assetBundlesInfo.size(),
                    static_cast<double>(size) / 1e6);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "Packing the assets failed: %s\n", error.what());
        return 1;
    }
}
