#pragma once

#include "metagame/clients/events/EventsClient.h"
#include "platform/data/Fields.h"
#include "platform/stage/ui/text/Text.h"
#include "platform/stage/ui/widgets/Button.h"
#include "ui/framework/animation/UIFxActionPlayer.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/framework/views/ViewController.h"
#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/events/bullseye/UIBullseyePrizesView.h"

namespace Marrowvale {

class UIBullseyeMainMenuView final : public UI::CanvasView {
public:
    using Text = Platform::Ref<Platform::Text>;

    Text time, playLabel, myticketNumber;
    Platform::Ref<Platform::Button> playButton, help, close;
    Platform::Ref<UIBullseyePrizesView> prizes;
    Platform::Ref<UIFxActionPlayer> transition;

    Platform::Event<> Updated;  // every frame
    void OnFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, time, playLabel, myticketNumber, playButton, help, close, prizes, transition)
};

// The target event: what there is to win, and the way to its court. Whoever sees it for the first time takes part from
// then on.
class UIBullseyeMainMenuViewController final : public UI::ViewControllerImplementation<UIBullseyeMainMenuView> {
public:
    UIBullseyeMainMenuViewController(UIBullseyeMainMenuView& view, UIViewControllerFactory& screens);

    void Present() override;
    void Back() override { Close(); }

private:
    void Activate();
    void SetUp();
    void UpdateTime();
    void OnPlay();

    UIViewControllerFactory& screens;
    const std::unique_ptr<Metagame::EventsClient> events;
    bool isBlocked = false;  // the back-end has not let him take part
};

}  // namespace Marrowvale
