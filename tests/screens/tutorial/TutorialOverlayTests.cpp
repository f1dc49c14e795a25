/*
 * Shows the tutorial overlay on a canvas with two overlapping pictures and lets simulated time
 * pass between the checks. The overlay must hide its hand while a picture moves, place hand and
 * masks once it rests, and hide the hand again when the picture is gone.
 */
#include "screens/tutorial/UITutorialOverlayViewController.h"
#include "tests/ui/ScriptedPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/Framework.h"

namespace Marrowvale {
namespace {

TEST(TutorialOverlayTest, PointsAtElementsOnceTheyStopMoving) {
    ScriptedPlayer player;
    auto& framework = UI::Framework::Of(player.engine);
    Platform::SceneObject& canvas = framework.Views().Get("Canvas").Create(player.engine.scenes.Active());
    canvas.Add<UI::CanvasView>();
    const auto add = [&](float at) -> Platform::Picture& {
        auto& picture = canvas.CreateChild("Picture").Add<Platform::Picture>();
        picture.GetRect().SetSize({100.0f, 60.0f});
        picture.GetRect().SetAnchoredPosition({at, 0.0f});
        return picture;
    };
    Platform::Picture &bag = add(0.0f), &sign = add(40.0f);

    auto& overlay = framework.Create<UITutorialOverlayViewController>("TutorialOverlayView");
    const UITutorialOverlayView& view = overlay.TView();
    overlay.HighlightImages({&bag, &sign});
    // Moves the picture by 30 units every 0.05 seconds, so it never rests long enough for the hand
    // to appear. It ends at 150, away from where it was when the highlight began.
    for (int i = 1; i <= 5; ++i) {
        bag.GetRect().SetAnchoredPosition({i * 30.0f, 0.0f});
        player.See(0.05);
        EXPECT_FALSE(view.hand->Object().IsActive()) << "the picture is still moving";
    }
    player.See(2.0);
    // Corners 0 and 2 are opposite, so half their difference leads from corner 0 to the centre.
    // The shape must be there, with x and y together less than 0.01 off.
    const auto isOver = [](const auto& shape, const Platform::Picture& picture) {
        const auto away = shape.Object().transform.Position() - picture.GetRect().WorldCorners()[0];
        const auto half = (picture.GetRect().WorldCorners()[2] - picture.GetRect().WorldCorners()[0]) * 0.5f;
        return std::abs(away.x - half.x) + std::abs(away.y - half.y) < 0.01f;
    };
    EXPECT_TRUE(isOver(*view.hand, bag));
    EXPECT_TRUE(isOver(*view.targetMask[0], bag));
    EXPECT_TRUE(isOver(*view.targetMask[1], sign));
    // Two pictures need two masks, so the third one stays off.
    EXPECT_FALSE(view.targetMask[2]->Object().IsActive());
    EXPECT_TRUE(view.highlightMask->IsActive());

    overlay.SetDarkBackgroundMaskActiveState(false);
    overlay.ShowBagTutorial();
    player.See();
    EXPECT_FALSE(view.highlightMask->IsActive());
    EXPECT_TRUE(isOver(*view.bagTutorial, bag));

    // The highlighted picture disappears while the overlay still refers to it.
    bag.Object().Destroy();
    player.See();
    EXPECT_FALSE(view.hand->Object().IsActive()) << "there is nothing to point at";
}

}  // namespace
}  // namespace Marrowvale
