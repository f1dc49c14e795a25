#pragma once

#include "metagame/clients/events/EventsClient.h"
#include "platform/data/Fields.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/events/bullseye/UIBullseyePrizesView.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/CanvasView.h"
#include "ui/views/ViewController.h"

namespace Marrowvale {

class UIMainHubViewController;

class UIBullseyeMainMenuView final : public UI::CanvasView {
public:
    using Text = Platform::Ref<Platform::Text>;
    using Part = Platform::Ref<Platform::SceneObject>;

    Text time, playLabel, myticketNumber, highscore, missing, missingLabel;
    Part best, next, tickets, loadingView;
    Platform::Ref<Platform::Picture> nextPrize;
    Platform::Ref<Platform::Button> playButton, buyTickets, help, close;
    Platform::Ref<UIBullseyePrizesView> prizes;
    Platform::Ref<UIFxActionPlayer> transition;

    Platform::Event<> Updated;  // raised every frame
    void OnFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, time, playLabel, myticketNumber, highscore, missing, missingLabel, best, next, tickets,
                 loadingView, nextPrize, playButton, buyTickets, help, close, prizes, transition)
};

// The main screen of the Bullseye event, with its prizes and the button that starts a match. When the player first
// opens this screen during the event, they automatically join the event.
class UIBullseyeMainMenuViewController final : public UI::ViewControllerImplementation<UIBullseyeMainMenuView> {
public:
    UIBullseyeMainMenuViewController(UIBullseyeMainMenuView& view, UIViewControllerFactory& screens,
                                     UIMainHubViewController& hub);

    void Present() override;
    void Dismiss() override {
        boughtTickets.End();
        news.End();
    }
    void Back() override { Close(); }

private:
    void Activate();
    void ShowPrizes();
    void SetUp();
    void ShowNextPrize();
    void Update();
    void OnPlay();
    void BuyTickets();

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    const std::unique_ptr<Metagame::EventsClient> events;
    bool isAsked = false;    // whether the request to join the event has been sent
    bool isBlocked = false;  // whether the back-end has refused the request to join
    bool wantsToPlay = false;
    Platform::Subscription boughtTickets, news;
};

}  // namespace Marrowvale
