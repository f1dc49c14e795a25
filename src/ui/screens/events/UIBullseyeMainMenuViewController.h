/*
 * Declares the main menu of the target event: a list of cells, each pairing a score with its
 * prizes, beside a time label and a play button. The views hold references to their parts and list
 * them by name in Describe, and the controller fills them. Cells and prizes are made from
 * templates, a prize template inside each cell and a cell template in the view.
 */
#pragma once

#include "platform/stage/ui/drawing/Picture.h"
#include "platform/stage/ui/text/Text.h"
#include "platform/stage/ui/widgets/Button.h"
#include "ui/framework/animation/UIFxActionPlayer.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/framework/views/RegularView.h"
#include "ui/screens/UIViewControllerFactory.h"

namespace Marrowvale {

// So many of something.
class UIBullseyeMainMenuPrize final : public UI::RegularView {
public:
    Platform::Ref<Platform::Picture> picture;
    Platform::Ref<Platform::Text> count;

    // Self may be const or not, so one list serves visitors that read the fields and visitors that
    // write them. A field left out here stays unknown to them.
    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("picture", self.picture);
        visit("count", self.count);
    }
};

// A score and what it earns.
class UIBullseyeMainMenuCell final : public UI::RegularView {
public:
    void SetUp(const Metagame::BullseyeRewards& reward);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("score", self.score);
        visit("prizes", self.prizes);
        visit("prize", self.prize);
        visit("receivedIcon", self.receivedIcon);
    }

private:
    // Takes a share in the sprite's ownership, so the caller need not keep the picture alive
    // during the call.
    void AddPrize(std::shared_ptr<const Platform::Sprite> picture, int32_t count);

    Platform::Ref<Platform::Text> score;
    Platform::Ref<Platform::SceneObject> prizes, receivedIcon;
    // Not owned, and null until it is set from outside, as Describe allows.
    const Platform::ViewTemplate* prize = nullptr;
};

class UIBullseyeMainMenuView final : public UI::CanvasView {
public:
    using Text = Platform::Ref<Platform::Text>;

    Text time, playLabel, myticketNumber;
    Platform::Ref<Platform::Button> playButton, close;
    Platform::Ref<Platform::SceneObject> cells;
    const Platform::ViewTemplate* cell = nullptr;
    Platform::Ref<UIFxActionPlayer> transition;

    Platform::Event<> Updated;  // every frame
    // Does no work itself; whatever must run each frame subscribes to the event.
    void OnFrame() override { Updated(); }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        // The base class lists its own fields first; without this call a visitor would miss them.
        CanvasView::Describe(self, visit);
        visit("time", self.time);
        visit("playLabel", self.playLabel);
        visit("myticketNumber", self.myticketNumber);
        visit("playButton", self.playButton);
        visit("close", self.close);
        visit("cells", self.cells);
        visit("cell", self.cell);
        visit("transition", self.transition);
    }
};

// The target event: what there is to win, and the way to its court. Whoever sees it for the first time takes part from then on.
class UIBullseyeMainMenuViewController final : public UI::ViewControllerImplementation<UIBullseyeMainMenuView> {
public:
    UIBullseyeMainMenuViewController(UIBullseyeMainMenuView& view, UIViewControllerFactory& screens);

    void Present() override;
    void Back() override { Close(); }

private:
    void Activate();
    void SetUp();
    void SetupPrize();
    void UpdateTime();
    void OnPlay();

    // A reference, so the factory must outlive this controller.
    UIViewControllerFactory& screens;
    // Owned by this controller for its whole life; the const pointer cannot be exchanged for
    // another client.
    const std::unique_ptr<Metagame::EventsClient> events;
    bool isBlocked = false;  // the back-end has not let him take part
};

}  // namespace Marrowvale
