#include "app/scenes/OfflineScreens.h"

#include "app/client/PlayerPictures.h"
#include "scene/arenas/ArenaScene.h"
#include "screens/ScreenPackages.h"

namespace App {

using Marrowvale::Preferences;

namespace {

// Returns an installed arena for each tour, because nothing can be downloaded here. If a tour's own arena isn't
// installed, uses the arena of the nearest earlier tour whose arena is installed.
Metagame::ArenaAssetsCollection ShippedArenas(Gameplay::AssetBundleLibrary& bundles) {
    auto arenas = bundles.BundleSharedAssets()->ReadAsset<Metagame::ArenaAssetsCollection>("ArenaAssets");
    const Metagame::TourArenaAssets* shipped = nullptr;
    for (Metagame::TourArenaAssets& arena : arenas.ArenaAssets) {
        if (!shipped || !bundles.WillNeedDownload(arena.SceneBundleName).needsDownload) {
            shipped = &arena;
            continue;
        }
        arena.SceneName = shipped->SceneName;
        arena.SceneBundleName = shipped->SceneBundleName;
    }
    return arenas;
}

}  // namespace

OfflineScreens::OfflineScreens(Platform::Engine& engine, DeviceServices& device, const std::string& accessToken)
    : player(engine, device, accessToken),
      sound(engine),
      preferences(sound, Preferences::Of(engine), device.Texts()),
      quality(engine, Marrowvale::QualitySettings::Device::Of(engine, ""), [](int32_t) {}),
      account(new Metagame::ClientServices{.engine = engine,
                                           .connection = connection,
                                           .queue = queue,
                                           .configuration = device.Configuration(),
                                           .texts = device.Texts(),
                                           .account = player.Caches()->Account,
                                           .caches = player.Caches()}),
      clients(account, {store, platform, platform, Marrowvale::PlayerPictures(engine)}),
      scenePool(engine),
      arenas(engine, device.Bundles(), scenePool, ShippedArenas(device.Bundles())),
      ads(account),
      silence(device.Bundles(), connection, device.Configuration().RemoteConfiguration(), [](bool) {}) {
    Utils::LoadArenasAsScenes(engine);
    factory.emplace(Marrowvale::ScreenServices{
        .engine = engine,
        .app = app,
        .preferences = preferences,
        .quality = quality,
        .wireframe = device.Wireframe,
        .basicFactory = device.BasicScreens(),
        .caches = *account->caches,
        .configs = device.Configs(),
        .clients = clients,
        .texts = device.Texts(),
        .analytics = *account->analytics,
        .arenas = arenas,
        .hubRequests = hubRequests,
        .match = device.Match(),
        .attributes = device.Attributes(),
        .ads = ads,
        .mailbox = mailbox,
        .environment = environment,
        .silence = silence,
        .rejoin = rejoin,
        .externalRequests = externalRequests,
        .matchParts = device.MatchParts(),
        .lessonParts = device.LessonMatchParts(),
        .replayParts = {},
        .bullseyeParts = {},
        .practiceParts = {},
    });
    AddScreenPackages(*factory);
}

}  // namespace App
