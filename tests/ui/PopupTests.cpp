// Shows a popup above another screen in a hidden window, and checks the rendered image. To keep the images, set the
// environment variable SAVE_PICTURES to a folder.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>

#include "stage/rendering/ImageFile.h"
#include "stage/ui/drawing/Picture.h"
#include "tests/stage/UnseenWindowTest.h"
#include "tests/ui/ScriptedPlayer.h"
#include "ui/wireframe/UIBasicViewControllerFactory.h"

using namespace Marrowvale::UI;
using namespace Platform;

namespace {

class PopupTest : public UnseenWindowTest {
protected:
    Image Capture(const std::string& name) {
        const Image picture = player.stage.rendering.Capture();
        if (const char* folder = std::getenv("SAVE_PICTURES"))
            WritePng(picture, std::filesystem::path(folder) / (name + ".png"));
        return picture;
    }

    ScriptedPlayer player{{.width = 540, .height = 1170, .smoothing = Smoothing::Off, .audible = false}};
    UIBasicViewControllerFactory factory{player.engine};
};

// Returns the greatest difference between two neighbouring pixels in a row of the image. In a blurred image, it's
// small.
int Sharpness(const Image& picture, int row) {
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
    constexpr int PartsRow = 170;
    EXPECT_GT(Sharpness(behind, PartsRow), 80);

    auto& popup = factory.CreateGenericPopupViewController();
    popup.SetupTwoButtons({"Leave the match?", "Your opponent wins the match, and you lose your stake of 200 coins."},
                          {"Leave", {}, GenericPopupButtonStyle::Red}, {"Stay", {}, GenericPopupButtonStyle::Green},
                          {});
    popup.TView().SetDepth(10);
    popup.PresentImplementation();
    player.See(0.5);
    const Image covered = Capture("popup");
    EXPECT_LT(Sharpness(covered, PartsRow), 20);
    EXPECT_GT(Sharpness(covered, PartsRow), 0);
    EXPECT_GT(covered.At(100, 560).r, 230) << "the popup itself must be bright";
}

}  // namespace
