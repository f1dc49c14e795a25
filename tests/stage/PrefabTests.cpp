#include "core/bundles/AssetFolder.h"
#include "core/bundles/AssetLayers.h"
#include "platform/data/Fields.h"
#include "platform/data/Files.h"
#include "stage/Stage.h"
#include "stage/objects/AutoLoadSingleton.h"
#include "stage/objects/BundlePrefabs.h"
#include "stage/objects/EngineObjectManager.h"
#include "stage/ui/Ui.h"
#include "tests/core/TemporaryFolder.h"

#include <gtest/gtest.h>

using namespace Platform;

namespace {

struct Umpire final : public Marrowvale::AutoLoadManager<Umpire> {
    int chair = 0;

    FIELDS(chair)
};
struct Stranger final : public Marrowvale::AutoLoadSingleton<Stranger> {};

class PrefabTest : public testing::Test {
protected:
    PrefabTest() {
        WriteFile(folder / "Umpire.object", "Object\n  + Umpire chair=3\n");
        WriteFile(folder / "Stranger.object", "Object\n");
        files = std::make_shared<Marrowvale::AssetFolder>(folder.path);
        Stage::Create(engine, {.display = StageSettings::Display::None,
                               .files = std::make_shared<Marrowvale::AssetLayers>(
                                   files, std::make_shared<Marrowvale::AssetFolder>(AssetsFolder()))});
        Ui::Of(engine).views.types.Add<Umpire>();
    }

    TemporaryFolder folder;
    std::shared_ptr<Marrowvale::AssetFolder> files;
    ManualClock* clock = new ManualClock;
    Engine engine{std::unique_ptr<Clock>(clock)};
};

TEST_F(PrefabTest, ManagerIsCreatedFromItsTemplate) {
    Umpire* umpire = Umpire::Instance(engine);
    ASSERT_TRUE(umpire);
    EXPECT_EQ(umpire->chair, 3);
    EXPECT_EQ(Umpire::Instance(engine), umpire);
    EXPECT_EQ(Stranger::Instance(engine), nullptr) << "the template has no such manager";
}

TEST_F(PrefabTest, ObjectFromABundleIsDestroyedAfterADelay) {
    const Gameplay::AssetBundleWrapper bundle(files);
    EXPECT_EQ(Gameplay::Instantiate<Stranger>(bundle, engine, "Stranger"), nullptr);
    Umpire* umpire = Gameplay::Instantiate<Umpire>(bundle, engine, "Umpire");
    ASSERT_TRUE(umpire);
    const Ref<Umpire> held = umpire;
    Marrowvale::Core::EngineObjectManager::Default().Destroy(umpire->Object(), 1.0f);
    const auto pass = [&](int steps) {
        for (int i = 0; i < steps; ++i) {
            clock->Advance(0.1f);
            engine.RunFrame();
        }
    };
    pass(8);
    EXPECT_TRUE(held);
    pass(5);
    EXPECT_FALSE(held);
}

}  // namespace
