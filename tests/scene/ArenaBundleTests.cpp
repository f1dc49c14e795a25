// Checks that the game can open an arena that doesn't ship with it, but was downloaded as a bundle.

#include <gtest/gtest.h>

#include <fstream>

#include "core/bundles/AssetBundle.h"
#include "core/bundles/AsyncLoader.h"
#include "core/bundles/BundlePacker.h"
#include "core/bundles/SceneAssets.h"
#include "core/tasks/Singleton.h"
#include "scene/arenas/ArenaScene.h"
#include "scene/arenas/ArenaStaticBatchingUtil.h"
#include "stage/Stage.h"
#include "tests/core/PassUntil.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/core/logging/LogListener.h"

namespace fs = std::filesystem;
using namespace Platform;

namespace {

class ArenaBundleTest : public testing::Test {
protected:
    ArenaBundleTest() {
        // Create a game folder without arenas, and pack one arena into a bundle.
        const fs::path assets = fs::absolute("assets");
        fs::create_directories(game / "models");
        fs::create_directories(arena);
        for (const char* shared : {"animations", "fonts", "shaders", "sounds", "views"}) {
            fs::create_directory_symlink(assets / shared, game / shared);
        }
        for (const char* model : {"LineReferee.model", "LineRefereePalette.png"}) {
            fs::create_symlink(assets / "models" / model, game / "models" / model);
        }
        fs::copy(assets / "models/Canyon", arena / "canyon");
        fs::copy(assets / "arenas/Canyon", arena / "canyon");
        std::ofstream(arena / "bundles.json") << R"([{"Name": "canyon", "Folders": [], "IncludedInBuild": false}])";
        Gameplay::BundlePacker{arena, folder / "shipped", folder / "published", "1.0.0"}.Pack();
    }

    std::shared_ptr<const Marrowvale::AssetBundle> OpenPublished() {
        fs::path largest;
        for (const auto& entry : fs::recursive_directory_iterator(folder / "published")) {
            if (!entry.is_regular_file()) continue;
            if (largest.empty() || entry.file_size() > fs::file_size(largest)) largest = entry.path();
        }
        return Marrowvale::AssetBundle::Open(largest, "canyon");
    }

    const TemporaryFolder folder;
    const fs::path game = folder / "game", arena = folder / "arena";
};

TEST_F(ArenaBundleTest, DownloadedArenaOpensAsAScene) {
    std::vector<std::string> logged;
    const LogListener listener(logged);
    Engine engine;
    Stage::Create(engine, {.display = StageSettings::Display::None, .assets = game});
    EXPECT_THROW(Utils::CreateArena(engine.scenes.Active(), "Canyon"), DataError);
    Utils::LoadArenasAsScenes(engine);
    auto& scenes = Marrowvale::ServiceOf<Marrowvale::SceneAssets>(engine);
    const auto bundle = OpenPublished();
    scenes.AddBundle(bundle);
    Marrowvale::UI::AsyncLoader loader(engine);
    const auto loading = loader.LoadSceneAsync(Marrowvale::LoadingPriority::High, "arena", {.Uri = "Canyon"});
    ASSERT_TRUE(PassUntil(engine, [&] { return loading->LoadProgress() == 1.0f; }));
    const Scene* scene = engine.scenes.Find("Canyon");
    ASSERT_TRUE(scene);
    EXPECT_TRUE(Utils::ArenaStaticBatchingSceneExtensions::GetFromScene(*scene));
    EXPECT_TRUE(logged.empty()) << logged.front();
}

}  // namespace
