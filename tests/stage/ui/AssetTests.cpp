// Tests how the stage loads assets, keeps them in memory and releases them.

#include <thread>

#include "ViewsFixture.h"
#include "stage/rendering/ImageFile.h"
#include "tests/core/logging/LogListener.h"

using namespace Platform;

namespace {

class AssetTest : public ViewsFixture {
protected:
    void WritePicture(const std::string& name, int size, Color color) {
        WritePng(Image(size, size, color), folder / (name + ".png"));
    }
    void AddFolder() { stage.assets.AddFiles(std::make_shared<Marrowvale::AssetFolder>(folder.path)); }
};

TEST_F(AssetTest, AddedAssetReplacesItsPlaceholder) {
    const LogListener silence;
    const auto missing = ui.sprites.Load("skin");
    WritePicture("skin", 40, Color(1, 0, 0));
    AddFolder();
    EXPECT_EQ(ui.sprites.Load("skin")->size, Vector2(40, 40));
    EXPECT_EQ(stage.assets.LoadTexture("pictures/skin.png")->Width(), 40)
        << "textures must be found in added folders, too";
}

TEST_F(AssetTest, PicturesLoadInTheBackground) {
    WritePicture("card", 240, Color(1, 0, 0));
    WritePicture("sky", 512, Color(0, 0, 1));
    AddFolder();
    std::vector<std::function<void()>> jobs;
    stage.assets.background.perform = [&](std::function<void()> job) { jobs.push_back(std::move(job)); };
    auto& card = *Add<Picture>(root, "card").Object().Get<Picture>();
    card.SetSprite(ui.sprites.Load("card"));
    const auto sky = ui.sprites.Load("sky");
    Frame();
    EXPECT_TRUE(card.GetMesh(canvas).vertices.empty()) << "the picture isn't loaded yet";
    std::thread([&] {
        for (const auto& job : jobs) job();
    }).join();
    for (int i = 0; i < 3; ++i) Frame();
    EXPECT_FALSE(card.GetMesh(canvas).vertices.empty());
    EXPECT_EQ(card.PreferredSize(Axis::Vertical), 240);
    EXPECT_EQ(sky->texture->Levels().size(), 10u) << "the mipmaps must go down to a single pixel";
}

TEST_F(AssetTest, UnusedPicturesAreReleased) {
    constexpr int Count = 100;
    for (int i = 0; i < Count; ++i) WritePicture("card" + std::to_string(i), 240, Color(1, 0, 0));
    AddFolder();
    stage.assets.background.perform = [](const std::function<void()>& job) { job(); };
    SceneObject& screen = root.Object().CreateChild("cards");
    RectTransform& rect = screen.Add<RectTransform>();
    for (int i = 0; i < Count; ++i) {
        Add<Picture>(rect, "card").Object().Get<Picture>()->SetSprite(ui.sprites.Load("card" + std::to_string(i)));
    }
    stage.assets.background.Finish();
    Frame();
    EXPECT_EQ(ui.sprites.PageCount(), 7u) << "a page holds 16 pictures";
    stage.assets.DropUnused();
    EXPECT_EQ(ui.sprites.PageCount(), 7u);
    const std::weak_ptr<const Texture> page = ui.sprites.Load("card0")->texture;
    screen.Destroy();
    for (int i = 0; i < 2; ++i) Frame();  // the screen is destroyed at the end of the first frame
    stage.assets.DropUnused();
    EXPECT_EQ(ui.sprites.PageCount(), 0u);
    EXPECT_TRUE(page.expired());
}

TEST(AssetCacheTest, KeepsRecentlyUsedAssets) {
    AssetCache cache;
    for (const char* name : {"a", "b", "c"}) cache.Keep<int>(name, std::make_shared<const int>(1), 10);
    const auto used = cache.Find<int>("a");
    cache.Find<int>("b");
    cache.DropUnused(10);
    EXPECT_TRUE(cache.Find<int>("a")) << "this asset is still in use";
    EXPECT_TRUE(cache.Find<int>("b"));
    EXPECT_FALSE(cache.Find<int>("c"));
}

TEST(AtlasPackerTest, ReusesFreedSpace) {
    AtlasPacker packer(64, 64);
    std::vector<AtlasPacker::Place> places;
    while (const auto place = packer.Add(16, 16)) places.push_back(*place);
    EXPECT_EQ(places.size(), 16u);
    packer.Remove(places[5], 16);
    packer.Remove(places[6], 16);
    EXPECT_FALSE(packer.Add(48, 16));
    const auto wide = packer.Add(32, 16);
    ASSERT_TRUE(wide);
    EXPECT_EQ(wide->x, places[5].x);
    EXPECT_EQ(wide->y, places[5].y);
    packer.Remove(*wide, 32);
    for (const size_t i : {0, 1, 2, 3, 4, 7, 8, 9, 10, 11, 12, 13, 14, 15}) packer.Remove(places[i], 16);
    EXPECT_TRUE(packer.IsEmpty());
}

}  // namespace
