#include "core/bundles/AssetFolder.h"
#include "core/bundles/AssetLayers.h"
#include "platform/data/Files.h"
#include "platform/stage/Stage.h"
#include "platform/stage/objects/AutoLoadSingleton.h"
#include "platform/stage/objects/BundlePrefabs.h"
#include "platform/stage/objects/EngineObjectManager.h"
#include "platform/stage/ui/Ui.h"
#include "tests/core/TemporaryFolder.h"

#include <gtest/gtest.h>

using namespace Platform;

namespace {

struct Umpire final : public Marrowvale::AutoLoadManager<Umpire> {
    int chair = 0;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("chair", self.chair);
    }
};
struct Stranger final : public Marrowvale::AutoLoadSingleton<Stranger> {};

class PrefabTest : public testing::Test {
protected:
    PrefabTest() {
        WriteFile(folder / "Umpire.object", "Object\n  + Umpire chair=3\n");
        WriteFile(folder / "Stranger.object", "Object\n");
        Stage::Create(engine, {.display = StageSettings::Display::None,
                               .files = std::make_shared<Marrowvale::AssetLayers>(
                                   files, std::make_shared<Marrowvale::AssetFolder>(AssetsFolder()))});
        Ui::Of(engine).views.types.Add<Umpire>();
    }

    TemporaryFolder folder;
    std::shared_ptr<Marrowvale::AssetFolder> files = std::make_shared<Marrowvale::AssetFolder>(folder.path);
    ManualClock* clock = new ManualClock;
    Engine engine{std::unique_ptr<Clock>(clock)};
};

TEST_F(PrefabTest, AManagerComesFromItsTemplate) {
    Umpire* umpire = Umpire::Instance(engine);
    ASSERT_TRUE(umpire);
    EXPECT_EQ(umpire->chair, 3);
    EXPECT_EQ(Umpire::Instance(engine), umpire);
    EXPECT_EQ(Stranger::Instance(engine), nullptr) << "its template is of something else";
}

TEST_F(PrefabTest, AnObjectFromABundleGoesWhenItsTimeIsUp) {
    const Gameplay::AssetBundleWrapper bundle(files);
    EXPECT_EQ(Gameplay::Instantiate<Stranger>(bundle, engine, "Stranger"), nullptr);
    Umpire* umpire = Gameplay::Instantiate<Umpire>(bundle, engine, "Umpire");
    ASSERT_TRUE(umpire);
    const Ref<Umpire> held = umpire;
    Marrowvale::Core::EngineObjectManager::Default().Destroy(umpire->Object(), 1.0f);
    for (const bool isThere : {true, true, false}) {
        clock->Advance(0.4f);
        engine.RunFrame();
        engine.RunFrame();
        EXPECT_EQ(static_cast<bool>(held), isThere);
    }
}

}  // namespace
