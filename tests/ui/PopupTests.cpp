// Shows a popup above another screen in a hidden window, and checks the rendered image. To keep the images, set the
// environment variable SAVE_PICTURES to a folder.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>

#include "stage/rendering/ImageFile.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/drawing/Picture.h"
#include "tests/stage/UnseenWindowTest.h"
#include "tests/ui/ScriptedPlayer.h"
#include "ui/blur/UIBlurCamera.h"
#include "ui/wireframe/UIBasicViewControllerFactory.h"

using namespace Marrowvale::UI;
using namespace Platform;

namespace {

class PopupTest : public UnseenWindowTest {
protected:
    Image Capture(const std::string& name) {
        const Image picture = player.stage.rendering.Capture();
        // Without the variable, getenv returns null and nothing is written.
        if (const char* folder = std::getenv("SAVE_PICTURES"))
            WritePng(picture, std::filesystem::path(folder) / (name + ".png"));
        return picture;
    }

    ScriptedPlayer player{{.width = 540, .height = 1170, .smoothing = Smoothing::Off, .audible = false}};
    UIBasicViewControllerFactory factory{player.engine};
};

// Returns the greatest difference between two neighbouring pixels in a row of the image. A small difference means that
// the image is blurred.
int Sharpness(const Image& picture, int row) {
    // Only the green channel is compared. Green values of 10, 90 and 85 give steps of 80 and 5, so
    // the result is 80. A row with fewer than two pixels gives 0.
    int steepest = 0;
    for (int x = 1; x < picture.width; ++x)
        steepest = std::max(steepest, std::abs(picture.At(x, row).g - picture.At(x - 1, row).g));
    return steepest;
}

TEST_F(PopupTest, ScreenBehindAPopupIsBlurred) {
    Platform::Views& views = Framework::Of(player.engine).Views();
    views.types.skipsUnknown = true;  // skips behaviours that this test doesn't need
    views.Get("ExampleParts").Create(player.engine.scenes.Active());
    player.stage.assets.background.Finish();  // waits until the pictures have been loaded
    player.See();
    const Image behind = Capture("behind");
    // Both pictures are measured in this row, so it must cross the example parts but not the popup
    // itself.
    constexpr int PartsRow = 170;
    EXPECT_GT(Sharpness(behind, PartsRow), 80);

    auto& popup = factory.CreateGenericPopupViewController();
    popup.SetupTwoButtons({"Leave the match?", "Your opponent wins the match, and you lose your stake of 200 coins."},
                          {"Leave", {}, GenericPopupButtonStyle::Red}, {"Stay", {}, GenericPopupButtonStyle::Green},
                          {});
    popup.TView().SetDepth(10);
    popup.PresentImplementation();
    // Half a second gives the popup time to open and its blurred background time to appear.
    player.See(0.5);
    const Image covered = Capture("popup");
    EXPECT_LT(Sharpness(covered, PartsRow), 20);
    // A plain colour would also pass the check above. Some difference must remain, which shows
    // that the screen is still visible behind the popup.
    EXPECT_GT(Sharpness(covered, PartsRow), 0);
    EXPECT_GT(covered.At(100, 560).r, 230) << "the popup itself must be bright";
}

class HiddenSceneTest : public testing::Test {
protected:
    // Stands for the scene. It draws nothing and counts the calls, so a frame in which two cameras
    // draw it counts twice.
    struct Scenery final : Renderer {
        void Draw(DrawList&, const Camera&) override { ++drawn; }
        int drawn = 0;
    };
    // Returns how often the scene is drawn in half a second.
    int Count() {
        // Each count starts afresh, so it covers only the half second that follows.
        scenery.drawn = 0;
        player.See(0.5);
        return scenery.drawn;
    }
    // Returns the view, so that tests can change its transparency or destroy it. A popup with a
    // greater depth covers those with a smaller one.
    UIGenericPopupView& Open(float depth) {
        auto& popup = factory.CreateGenericPopupViewController();
        popup.TView().SetDepth(depth);
        popup.PresentImplementation();
        return popup.TView();
    }

    // Must be declared first, because the members below are created in its engine.
    ScriptedPlayer player;
    UIBasicViewControllerFactory factory{player.engine};
    Camera& camera = player.engine.scenes.Create("scene").Add<Camera>();
    Scenery& scenery = player.engine.scenes.Create("scenery").Add<Scenery>();
};

TEST_F(HiddenSceneTest, IsDrawnOnlyForTheStillBehindAPopup) {
    const int usual = Count();
    // Makes sure that normal drawing can be told apart from the one or two draws expected below.
    ASSERT_GT(usual, 3);
    UIGenericPopupView& popup = Open(10.0f);
    EXPECT_EQ(Count(), 2) << "for the first frame and the still";
    EXPECT_EQ(Count(), 0);
    UIGenericPopupView& second = Open(20.0f);
    EXPECT_EQ(Count(), 1) << "for the second popup's still";
    // Its depth lies between 10 and 20, so the second popup covers it from the start.
    UIGenericPopupView& between = Open(15.0f);
    EXPECT_EQ(Count(), 1) << "for a still behind a popup that nobody sees yet";
    // Uncovers the popup at depth 15. Its still was already taken while it was covered, so the
    // scene needn't be drawn again.
    second.Destroy();
    EXPECT_EQ(Count(), 0) << "the popup below is there at once";
    between.Destroy();
    EXPECT_EQ(Count(), 0);
    player.stage.screen.Set(800, 600, Screen::UsualDpi);
    EXPECT_EQ(Count(), 2) << "for a still of the new size";
    // Below an alpha of 1 the popup no longer hides the scene, so a still isn't enough and each
    // frame draws it.
    popup.Object().Get<CanvasGroup>()->alpha = 0.9f;
    EXPECT_EQ(Count(), usual) << "it shines through";
    popup.Object().Get<CanvasGroup>()->alpha = 1.0f;
    EXPECT_EQ(Count(), 0);
    popup.Destroy();
    EXPECT_GE(Count(), usual - 1);
}

TEST_F(HiddenSceneTest, IsDrawnForABlurredCopyThatOthersUse) {
    Open(10.0f);
    // Lets the popup's first frame and its still pass, so that the next count contains only the
    // draw for the copy.
    Count();
    camera.Object().Add<UIBlurCamera>().RunStatic("_Court");
    EXPECT_EQ(Count(), 1);
}

}  // namespace
