#include <gtest/gtest.h>

#include "scene/resources/Resources.h"
#include "scene/resources/TextureExport.h"
#include "stage/Stage.h"
#include "stage/rendering/ImageFile.h"
#include "stage/ui/widgets/Button.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/stage/UnseenWindowTest.h"

using namespace Platform;

namespace {

class ResourceTest : public UnseenWindowTest {
protected:
    ~ResourceTest() override { ::unsetenv("TENNIS_ASSETS"); }

    template <class T>
    T* Get(const std::string& path) {
        T* found = nullptr;
        const auto await = [&]() -> Task<> { found = co_await Utils::GetResource<T>(engine, path); };
        Routine(await()).Start();
        return found;
    }

    const TemporaryFolder folder;
    Engine engine{std::make_unique<ManualClock>()};
    Stage& stage = Stage::Create(engine, {.width = 64, .height = 64, .smoothing = Smoothing::Off, .audible = false});
};

TEST_F(ResourceTest, GetResourceCreatesANewObjectEachTime) {
    const Button* button = Get<Button>("widgets/Button");
    ASSERT_TRUE(button);
    EXPECT_EQ(&button->Object().GetScene(), &engine.scenes.Active());
    EXPECT_NE(Get<Button>("widgets/Button"), button);
    EXPECT_FALSE(Get<Camera>("widgets/Button"));
}

TEST_F(ResourceTest, RenderedImageIsSavedNextToItsScene) {
    namespace Export = Marrowvale::Rendering;
    auto& camera = engine.scenes.Create("camera").Add<Camera>();
    camera.background = {1, 0, 0};
    camera.target = std::make_shared<RenderTexture>("light", 4, 2);
    engine.RunFrame();
    const Image red(4, 2, Color32(255, 0, 0));
    EXPECT_EQ(Export::ToTexture2D(stage.rendering, *camera.target)->Bytes(), Texture("red", red).Bytes());

    stage.assets.background.Finish();  // other threads mustn't read the environment while it changes
    ::setenv("TENNIS_ASSETS", folder.path.c_str(), 1);
    const Scene& scene = engine.scenes.Add("Garden", folder / "scenes/Garden.scene");
    EXPECT_TRUE(std::filesystem::is_directory(Export::GetSceneDataFolderPath(scene, true)));
    Export::SerializeToAsset(red, EncodeToTGA, "Assets/scenes/Garden/light.tga");
    EXPECT_EQ(ReadFile(folder / "scenes/Garden/light.tga"), EncodeToTGA(red));
}

}  // namespace
